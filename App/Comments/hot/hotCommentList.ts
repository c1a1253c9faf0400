import { buildConfig } from '@/Backend/buildConfig';
import { anything, fields, id, list, optional, record, text } from '@/Backend/read';
import type { ListKind } from '@/Lists';
import { type Article, type ListEntry, ListItemType, readArticle } from '@/News';
import { type HotComment, readHotComment } from './HotComment';
import { HotCommentApi } from './HotCommentApi';

const ranking = HotCommentApi.create(buildConfig.VX_HOT_COMMENT_LIST_API_BASE_URL);

const readNews = fields({ id, data: record(anything) });
const readFields = fields({
  NewsInfo: (news) => {
    const { id: articleId, data } = readNews(news);
    return readArticle({ ...data, articleId });
  },
  CommentInfo: optional(list(readHotComment), []),
});

function readRanked(entry: unknown): ListEntry {
  const { NewsInfo: article, CommentInfo: comments } = readFields(entry);
  return {
    type: ListItemType.HOT_COMMENT_LIST,
    id: article.articleId,
    data: { article, comment: comments[0] },
  };
}

const readPage = fields({
  result: optional(list(readRanked), []),
  loadMoreKey: optional(text, null),
});

/** The articles that readers say the most about, each with its leading comment. */
export const hotCommentList: ListKind = {
  ask:
    ({ articleId = '' }) =>
    (loadMoreKey) =>
      ranking.getHotCommentList(String(articleId), loadMoreKey),
  read(body) {
    const { result, loadMoreKey } = readPage(body);
    return { items: result, nextOffset: loadMoreKey || null };
  },
  ads: () => 'LIST_HOT_COMMENT',
};

declare module '@/News/entries' {
  interface EntryData {
    hotCommentList: { article: Article; comment?: HotComment };
  }
}
