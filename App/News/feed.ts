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

/** Parsers of feed items, keyed by the number that the server uses for the item type. */
const itemParsers: Partial<Record<number, Parser<ListEntry>>> = {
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
  const data = itemParsers[parseType(item).type];
  if (!data) throw new ParseError('has an unknown type');
  return fields({ data })(item).data;
};

const parsePage = fields({
  items: requiredList(parseEntry),
  nextOffset: optional(text, null),
});

/** Parses a page of a feed. Throws an error if `items` is missing, except on the empty last page. */
export const parseFeed: typeof parsePage = (response) =>
  parsePage(isEmptyLastPage(response) ? { ...response, items: [] } : response);

const isEmptyLastPage = (response: unknown): response is object =>
  response instanceof Object &&
  !('items' in response) &&
  'nextOffset' in response &&
  response.nextOffset === null;
