export { ArticleActionBar } from './ArticleActionBar';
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
export { useCommentCue } from './useCommentCue';
export { useCommentRows } from './useCommentRows';
export { useCommentSheet } from './useCommentSheet';
