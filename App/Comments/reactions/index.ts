export { ReactionCounts } from './ReactionCountsRedux';
export { ReactionActions, Reactions, reactionRefOf } from './ReactionRedux';
export type { ReactionHost } from './useReactions';
