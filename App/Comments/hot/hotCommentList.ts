/*
 * Tells the shared list how to fetch and parse the ranking. Each page goes through `parsePage`,
 * which turns every ranked article into a list entry and yields the key for the next page. The
 * entry's `data` becomes the props of the ranking's row.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { fields, id, list, optional, record, text, unchecked } from '@/Backend/parsers';
import type { ListKind } from '@/Lists';
import { type Article, type ListEntry, ListItemType, parseArticle } from '@/News';
import { type HotComment, parseHotComment } from './HotComment';
import { HotCommentApi } from './HotCommentApi';

const ranking = HotCommentApi.create(buildConfig.VX_HOT_COMMENT_LIST_API_BASE_URL);

/**
 * The article's fields pass unchecked here, because `parseArticle` handles them. The outer `id` is
 * added last and so wins over an `articleId` inside `data`.
 */
const parseNews = fields({ id, data: record(unchecked) });
const parseFields = fields({
  NewsInfo: (news) => {
    const { id: articleId, data } = parseNews(news);
    return parseArticle({ ...data, articleId });
  },
  CommentInfo: optional(list(parseHotComment), []),
});

/**
 * Keeps just the first comment. It is undefined if `CommentInfo` is missing or empty.
 */
function parseRankedArticle(entry: unknown): ListEntry {
  const { NewsInfo: article, CommentInfo: comments } = parseFields(entry);
  return {
    type: ListItemType.HOT_COMMENT_LIST,
    id: article.articleId,
    data: { article, comment: comments[0] },
  };
}

const parsePage = fields({
  result: optional(list(parseRankedArticle), []),
  loadMoreKey: optional(text, null),
});

/** The most discussed articles, each with its top comment. */
export const hotCommentList: ListKind = {
  getPageFetcher:
    ({ articleId = '' }) =>
    (loadMoreKey) =>
      ranking.getHotCommentList(String(articleId), loadMoreKey),
  parsePage(body) {
    const { result, loadMoreKey } = parsePage(body);
    // An empty key becomes null, just as a missing one does.
    return { items: result, nextOffset: loadMoreKey || null };
  },
  getAdConfigKey: () => 'LIST_HOT_COMMENT',
};

declare module '@/News/entries' {
  interface EntryData {
    hotCommentList: { article: Article; comment?: HotComment };
  }
}
