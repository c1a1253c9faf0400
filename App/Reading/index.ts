export { keepLatest, latestFirst } from './latestTexts';
export { textScreenNames, trackText } from './trackText';
