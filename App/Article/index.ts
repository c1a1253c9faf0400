export type { ArticleDetail } from './ArticleDetail';
export { NoSuchArticle } from './ArticleNotices';
export { FloatingArticleReactions } from './ArticleReactions';
export { ArticleActions, NOT_FOUND } from './ArticleRedux';
export { trackArticles } from './ArticleTracking';
export { useArticle } from './useArticle';
export { useArticleLoading } from './useArticleLoading';
export { useBookmark } from './useBookmark';
