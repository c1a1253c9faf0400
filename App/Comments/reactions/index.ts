export { ReactionCounts } from './ReactionCountsRedux';
export { getReactionsApiArticleId, ReactionActions, Reactions } from './ReactionRedux';
export type { ReactionProps } from './useReactions';
