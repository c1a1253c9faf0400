import { fields, flag, id, list, optional, type Read, text } from '@/Backend/read';
import { type Article, readArticle } from '@/News';

/** A reader's comment that the publisher promotes. A reply gives the service its fields back. */
export const readHotComment = fields({
  comment_id: id,
  /** The comment that it answers itself. */
  comment_parent_id: optional(id, null),
  comment_to_user_id: optional(text, ''),
  comment_category_id: optional(text, ''),
  comment_content: optional(text, ''),
  comment_user_avatar: optional(text, ''),
  /** It carries the publisher's seal. */
  comment_is_seal_available: optional(flag, false),
  /** Where the ranking begins that a tap on it opens. */
  main_id: optional(text, ''),
  title: optional(text, ''),
  username: optional(text, ''),
});
export type HotComment = Read.Of<typeof readHotComment>;

const readOwnFields = fields({
  issueId: optional(id, null),
  comment: optional(list(readHotComment), []),
});

/** An article that is promoted together with its hot comments. */
export type HotCommentEntrance = Article & {
  issueId: string | null;
  comments: readonly HotComment[];
};

const readEntranceData: Read<HotCommentEntrance> = (data) => {
  const { issueId, comment } = readOwnFields(data);
  return { ...readArticle(data), issueId, comments: comment };
};

export const readEntrances = fields({
  items: optional(list(fields({ data: readEntranceData })), []),
});
