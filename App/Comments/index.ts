export { HotCommentInput } from './hot/HotCommentInput';
export { ReactionActions, type ReactionHost, reactionRefOf } from './reactions';
