export { DetailActionBar } from './DetailActionBar';
export { useCommentBar } from './useCommentBar';
export { useCommentCue } from './useCommentCue';
export { useCommentRows } from './useCommentRows';
