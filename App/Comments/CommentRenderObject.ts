export type CommentRenderObject = {
  /** The id of the comment's thread. */
  articleId: string;
  id: string;
  /** The comment that this comment replies to. Undefined if it is not a reply. */
  parentId?: string;
  /** The author of the comment. For members: `zabro_`, followed by the account id. */
  userId: string;
  fansPageId: string;
  /** Null if the user has no name. */
  username: string | null;
  userImage: string;
  likeCount: number;
  /** Whether the signed-in member likes the comment. */
  liked: boolean;
  message: string;
  /** Unix time in seconds. */
  createdAt: string;
  /** Newest first. */
  replies: readonly CommentRenderObject[];
};

/** The comment that a reply or a report refers to. */
export type CommentTarget = Pick<CommentRenderObject, 'articleId' | 'id' | 'username'>;

/** Identifies a thread in the comment API. */
export type CommentArticle = {
  articleId: string;
  /** The article's id in the comment API, if it differs from `articleId`. */
  serviceId?: string;
  title: string;
  /**
   * The URL of the thread. Undefined for articles: `threadUrlSelector` creates their URL from the app config.
   */
  commentUrl?: string;
};
