export { DetailActionBar } from './DetailActionBar';
export { HotCommentInput } from './hot/HotCommentInput';
export {
  FloatingReactionButton,
  ReactionActions,
  ReactionCountBar,
  type ReactionHost,
  reactionRefOf,
} from './reactions';
export { useCommentBar } from './useCommentBar';
export { useCommentRows } from './useCommentRows';
export { useScrollToComments } from './useScrollToComments';
