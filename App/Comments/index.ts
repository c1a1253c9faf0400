export { DetailActionBar } from './DetailActionBar';
export {
  FloatingReactionButton,
  ReactionActions,
  ReactionCountBar,
  type ReactionHost,
  reactionRefOf,
} from './reactions';
export { useCommentBar } from './useCommentBar';
export { useCommentCue } from './useCommentCue';
export { useCommentRows } from './useCommentRows';
