/*
 * Turns the server's JSON for a page of comments into the objects that the app renders. The page
 * parser applies the comment parser to each list entry, and the comment parser applies itself to
 * the replies, so a thread of any depth becomes a tree. The article id isn't read from the
 * response: the caller supplies it, and it is passed down to every reply.
 */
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
  commentParentId: optional(id, undefined),
  commentUserId: text,
  fansPageId: optional(text, ''),
  username: optional(text, null),
  userimg: optional(text, ''),
  support: optional(number, 0),
  supportUserFlg: optional(flag, false),
  commentContent: text,
  commentCreatedAt: optional(text, ''),
});

/** Returns a parser for a comment of this article's thread. */
export function renderCommentObject(articleId: string): Parser<CommentRenderObject> {
  // The arrow function delays the recursive call until a reply is actually parsed. Calling
  // `renderCommentObject` directly here would build parsers without end.
  const parseReplies = fields({
    children: optional(
      list((reply) => renderCommentObject(articleId)(reply)),
      [],
    ),
  });
  return (comment) => {
    const parsed = parseComment(comment);
    return {
      articleId,
      id: parsed.id,
      parentId: parsed.commentParentId,
      userId: parsed.commentUserId,
      fansPageId: parsed.fansPageId,
      username: parsed.username,
      userImage: parsed.userimg,
      likeCount: parsed.support,
      liked: parsed.supportUserFlg,
      message: parsed.commentContent,
      createdAt: parsed.commentCreatedAt,
      replies: parseReplies(comment).children,
    };
  };
}

/** A page of comments. */
export type CommentPage = ReturnType<ReturnType<typeof renderGetCommentResponse>>;

/**
 * Without a count from the server, `count` is NaN, which differs from a real 0. Test it with
 * `Number.isNaN`, since NaN never equals itself.
 */
export function renderGetCommentResponse(articleId: string) {
  const parsePage = fields({
    commentList: requiredList(renderCommentObject(articleId)),
    hasMore: optional(flag, false),
    loadMoreKey: optional(text, null),
    count: optional(number, Number.NaN),
  });
  return (body: unknown) => {
    const { commentList: comments, ...page } = parsePage(body);
    return { comments, ...page };
  };
}
