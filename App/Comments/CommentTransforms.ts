import {
  fields,
  flag,
  id,
  list,
  number,
  optional,
  type Parser,
  requiredList,
  text,
} from '@/Backend/parsers';
import type { CommentRenderObject } from './CommentRenderObject';

const parseComment = fields({
  id,
  commentParentId: optional(text, ''),
  commentUserId: text,
  fansPageId: optional(text, ''),
  username: optional(text, null),
  userimg: optional(text, ''),
  support: optional(number, 0),
  supportUserFlg: optional(flag, false),
  commentContent: text,
  commentCreatedAt: optional(text, ''),
});

/** Reads a comment of the article's thread as the service sends it. */
export function renderCommentObject(articleId: string): Parser<CommentRenderObject> {
  const readReplies = fields({
    children: optional(
      list((reply) => renderCommentObject(articleId)(reply)),
      [],
    ),
  });
  return (comment) => {
    const read = parseComment(comment);
    return {
      articleId,
      id: read.id,
      parentId: read.commentParentId,
      userId: read.commentUserId,
      fansPageId: read.fansPageId,
      username: read.username,
      userImage: read.userimg,
      likeCount: read.support,
      liked: read.supportUserFlg,
      message: read.commentContent,
      createdAt: read.commentCreatedAt,
      replies: readReplies(comment).children,
    };
  };
}

/** A part of a thread, as the service sends it page by page. */
export type CommentPage = ReturnType<ReturnType<typeof renderGetCommentResponse>>;

export function renderGetCommentResponse(articleId: string) {
  const readPage = fields({
    commentList: requiredList(renderCommentObject(articleId)),
    hasMore: optional(flag, false),
    loadMoreKey: optional(text, null),
    count: optional(number, Number.NaN),
  });
  return (body: unknown) => {
    const { commentList: comments, ...page } = readPage(body);
    return { comments, ...page };
  };
}
