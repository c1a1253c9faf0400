import type { CommentRenderObject } from './CommentRenderObject';

/** Returns the account id of a comment's author. */
export const getAuthorId = ({ userId }: Pick<CommentRenderObject, 'userId'>) =>
  userId.replace('zabro_', '');

export const isOwnComment = (
  comment: Pick<CommentRenderObject, 'userId'>,
  accountId: string | null,
) => comment.userId !== '' && getAuthorId(comment) === accountId;
