import {
  fields,
  number,
  optional,
  ParseError,
  type Parser,
  requiredList,
  text,
} from '@/Backend/parsers';
import { parseArticle, parseIssue, parseListedVideo } from './Article';
import { ListItemType } from './constants';
import type { ArticleEntry, ListEntry } from './entries';

export const parseArticleEntry: Parser<ArticleEntry> = (value) => {
  const data = parseArticle(value);
  return { type: ListItemType.ARTICLE, id: data.articleId, data };
};

const parseType = fields({ type: number });

/** The kinds of feed items, by the number that the server gives them. */
const kinds: Partial<Record<number, Parser<ListEntry>>> = {
  1: parseArticleEntry,
  2: (data) => {
    const issue = parseIssue(data);
    return { type: ListItemType.ISSUE, id: issue.issueId, data: issue };
  },
  3: (data) => {
    const video = parseListedVideo(data);
    return {
      type: ListItemType.CATEGORIZED_VIDEO,
      id: [video.articleId, video.videoId, video.playerId ?? ''].join('-'),
      data: video,
    };
  },
};

const parseEntry: Parser<ListEntry> = (item) => {
  const data = kinds[parseType(item).type];
  if (!data) throw new ParseError('is of an unknown kind');
  return fields({ data })(item).data;
};

const parsePage = fields({
  items: requiredList(parseEntry),
  nextOffset: optional(text, null),
});

/**
 * One page of a feed, and where the next one begins; null after the last. That one may lack its list when there are
 * no more news. What else lacks it is damaged, and must not empty what the reader has.
 */
export const parseFeed: typeof parsePage = (answer) =>
  parsePage(isBareEnd(answer) ? { ...answer, items: [] } : answer);

const isBareEnd = (answer: unknown): answer is object =>
  answer instanceof Object &&
  !('items' in answer) &&
  'nextOffset' in answer &&
  answer.nextOffset === null;
