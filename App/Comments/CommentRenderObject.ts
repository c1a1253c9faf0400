/** One comment as every view of comments reads it. */
export type CommentRenderObject = {
  /** The thread it belongs to. */
  articleId: string;
  id: string;
  /** The comment that it answers. */
  parentId: string;
  /** A member's is "zabro_" and the account id. */
  userId: string;
  fansPageId?: string;
  username: string;
  userImage: string;
  likeCount: number;
  /** The signed-in member likes it. */
  liked: boolean;
  message: string;
  createdAt: string;
  replies: readonly CommentRenderObject[];
};

/** Names a thread to the comment service. */
export type CommentArticle = {
  articleId: string;
  title: string;
  commentUrl: string;
};
