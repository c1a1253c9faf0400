export { FloatingArticleReactions, useIsReactionEnabled } from './ArticleReactions';
export { createArticleTracking } from './ArticleTracking';
export { useArticle } from './useArticle';
export { useArticleActions } from './useArticleActions';
export { useFetchArticle } from './useFetchArticle';
