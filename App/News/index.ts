export * from './Article';
export * from './ArticleTransforms';
export * from './articlePictures';
export type { ArticleEntry, EntryData, EntryType, ListEntry } from './entries';
export { readArticleEntry, readFeed } from './feed';
export { useArticleShareInfo } from './useArticleShareInfo';
export * from './VxGuest';
export * from './vocabulary';
