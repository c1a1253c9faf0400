/** One comment as every view of comments reads it. */
export type CommentRenderObject = {
  /** The thread it belongs to. */
  articleId: string;
  id: string;
  /** The comment that it answers. */
  parentId: string;
  /** A member's is "zabro_" and the account id. */
  userId: string;
  fansPageId: string;
  /** Null for a reader without a name. */
  username: string | null;
  userImage: string;
  likeCount: number;
  /** The signed-in member likes it. */
  liked: boolean;
  message: string;
  /** Seconds, as the service sends them. */
  createdAt: string;
  /** The newest first. */
  replies: readonly CommentRenderObject[];
};

/** What an answer or a report needs of its comment. */
export type CommentTarget = Pick<CommentRenderObject, 'articleId' | 'id' | 'username'>;

/** Names a thread to the comment service. */
export type CommentArticle = {
  articleId: string;
  /** How the service calls it, where its own number may also be that of an article. */
  serviceId?: string;
  title: string;
  /** Articles have none: their comments are filed under the page that the settings name. */
  commentUrl?: string;
};
