import type { CommentRenderObject } from './CommentRenderObject';

export const isOwnComment = (
  { userId }: Pick<CommentRenderObject, 'userId'>,
  accountId: string | null,
) => userId !== '' && userId.replace('zabro_', '') === accountId;
