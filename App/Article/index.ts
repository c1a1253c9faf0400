export type { ArticleDetail } from './ArticleDetail';
export { ArticleActions, NOT_FOUND } from './ArticleRedux';
