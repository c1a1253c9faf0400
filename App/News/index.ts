export * from './Article';
export * from './ArticleTransforms';
export * from './articleImages';
export * from './constants';
export type { ArticleEntry, EntryData, EntryType, ListEntry } from './entries';
export { parseArticleEntry, parseFeed } from './feed';
export { useArticleShareInfo } from './useArticleShareInfo';
export * from './VxGuest';
