export { HotCommentInput } from './hot/HotCommentInput';
export { getReactionRefId, ReactionActions, type ReactionProps } from './reactions';
