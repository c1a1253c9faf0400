export { createTextTracking, textScreenNames } from './createTextTracking';
export { type CachedText, createTextCache, isStale } from './textCache';
