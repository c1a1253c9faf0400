export type { ArticleDetail } from './ArticleDetail';
export { ArticleActions } from './ArticleRedux';
