export { DetailActionBar } from './DetailActionBar';
export { HotCommentInput } from './hot/HotCommentInput';
export { useCommentBar } from './useCommentBar';
export { useCommentCue } from './useCommentCue';
export { useCommentRows } from './useCommentRows';
