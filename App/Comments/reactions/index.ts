export { ReactionCounts } from './ReactionCountsRedux';
export { getReactionRefId, ReactionActions, Reactions } from './ReactionRedux';
export type { ReactionProps } from './useReactions';
