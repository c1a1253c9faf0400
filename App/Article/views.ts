export { FloatingArticleReactions } from './ArticleReactions';
export { trackArticles } from './ArticleTracking';
export { useArticle } from './useArticle';
export { useArticleLoading } from './useArticleLoading';
