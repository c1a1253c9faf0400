export type { ArticleDetail } from './ArticleDetail';
export { ArticleActions } from './ArticleRedux';
export { trackArticles } from './ArticleTracking';
export { useArticle } from './useArticle';
export { useArticleLoading } from './useArticleLoading';
export { useBookmark } from './useBookmark';
