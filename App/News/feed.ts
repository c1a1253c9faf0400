import { askedList, fields, number, optional, type Read, text, Unreadable } from '@/Backend/read';
import { readArticle, readIssue, readListedVideo } from './Article';
import type { ArticleEntry, ListEntry } from './entries';
import { ListItemType } from './vocabulary';

export const readArticleEntry: Read<ArticleEntry> = (value) => {
  const data = readArticle(value);
  return { type: ListItemType.ARTICLE, id: data.articleId, data };
};

const readType = fields({ type: number });

/** The kinds of feed items, by the number that the server gives them. */
const kinds: Partial<Record<number, Read<ListEntry>>> = {
  1: readArticleEntry,
  2: (data) => {
    const issue = readIssue(data);
    return { type: ListItemType.ISSUE, id: issue.issueId, data: issue };
  },
  3: (data) => {
    const video = readListedVideo(data);
    return {
      type: ListItemType.CATEGORIZED_VIDEO,
      id: [video.articleId, video.videoId, video.playerId ?? ''].join('-'),
      data: video,
    };
  },
};

const readEntry: Read<ListEntry> = (item) => {
  const data = kinds[readType(item).type];
  if (!data) throw new Unreadable('is of an unknown kind');
  return fields({ data })(item).data;
};

const readPage = fields({
  items: askedList(readEntry),
  nextOffset: optional(text, null),
});

/**
 * One page of a feed, and where the next one begins; null after the last. That one may lack its list when there are
 * no more news. What else lacks it is damaged, and must not empty what the reader has.
 */
export const readFeed: typeof readPage = (answer) =>
  readPage(isBareEnd(answer) ? { ...answer, items: [] } : answer);

const isBareEnd = (answer: unknown): answer is object =>
  answer instanceof Object &&
  !('items' in answer) &&
  'nextOffset' in answer &&
  answer.nextOffset === null;
