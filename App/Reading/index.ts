export { type CachedText, createTextCache, isStale } from './textCache';
export { textScreenNames, trackText } from './trackText';
