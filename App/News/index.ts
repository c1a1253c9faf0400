export * from './Article';
export * from './ArticleTransforms';
export * from './articleImages';
export type { ArticleEntry, EntryData, EntryType, ListEntry } from './entries';
export { parseArticleEntry, parseFeed } from './feed';
export { useArticleShareInfo } from './useArticleShareInfo';
export * from './VxGuest';
export * from './vocabulary';
