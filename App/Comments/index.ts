export { HotCommentInput } from './hot/HotCommentInput';
export { getReactionRef, ReactionActions, type ReactionHost } from './reactions';
