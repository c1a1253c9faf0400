export { ReactionCounts } from './ReactionCountsRedux';
export { getReactionRef, ReactionActions, Reactions } from './ReactionRedux';
export type { ReactionHost } from './useReactions';
