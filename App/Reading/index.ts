export { createTextTracking, textScreenNames } from './createTextTracking';
export { type CachedText, createTextCache, isTextStale } from './textCache';
