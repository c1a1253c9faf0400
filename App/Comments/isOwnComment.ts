import type { CommentRenderObject } from './CommentRenderObject';

/** Nobody reports what he wrote himself. */
export const isOwnComment = (
  { userId }: Pick<CommentRenderObject, 'userId'>,
  accountId: string | null,
) => userId !== '' && userId.replace('zabro_', '') === accountId;
