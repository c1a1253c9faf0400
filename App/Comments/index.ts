export { HotCommentInput } from './hot/HotCommentInput';
export { getReactionRefId, ReactionActions, type ReactionHost } from './reactions';
