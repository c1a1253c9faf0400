import { fields, flag, id, list, optional, type Parser, text } from '@/Backend/parsers';
import { type Article, parseArticle } from '@/News';

/** Parses a hot comment: a user's comment that the publisher promotes. */
export const parseHotComment = fields({
  comment_id: id,
  /** The id of the parent comment. Null if the hot comment is not a reply. */
  comment_parent_id: optional(id, null),
  comment_to_user_id: optional(text, ''),
  comment_category_id: optional(text, ''),
  comment_content: optional(text, ''),
  comment_user_avatar: optional(text, ''),
  /** Whether the publisher's seal is shown. */
  comment_is_seal_available: optional(flag, false),
  /** Id of an article. When the user taps the comment, the ranking opens at this article. */
  main_id: optional(text, ''),
  title: optional(text, ''),
  username: optional(text, ''),
});
export type HotComment = Parser.Output<typeof parseHotComment>;

const parseOwnFields = fields({
  issueId: optional(id, null),
  comment: optional(list(parseHotComment), []),
});

/** An article that is promoted together with its hot comments. */
export type ArticleWithHotComments = Article & {
  issueId: string | null;
  comments: readonly HotComment[];
};

const parseArticleWithHotComments: Parser<ArticleWithHotComments> = (data) => {
  const { issueId, comment } = parseOwnFields(data);
  return { ...parseArticle(data), issueId, comments: comment };
};

export const parseArticlesWithHotComments = fields({
  items: optional(list(fields({ data: parseArticleWithHotComments })), []),
});
