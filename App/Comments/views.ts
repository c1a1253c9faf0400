export { ArticleActionBar } from './ArticleActionBar';
export { DetailActionBar } from './DetailActionBar';
export { FloatingReactionButton } from './reactions/FloatingReactionButton';
export { ReactionCountBar } from './reactions/ReactionCountBar';
export { useCommentBar } from './useCommentBar';
export { useCommentCue } from './useCommentCue';
export { useCommentRows } from './useCommentRows';
export { useCommentSheet } from './useCommentSheet';
