export { HotCommentInput } from './hot/HotCommentInput';
export { getReactionsApiArticleId, ReactionActions, type ReactionProps } from './reactions';
