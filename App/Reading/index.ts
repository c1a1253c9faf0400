export { keepLatest, latestFirst } from './latestTexts';
export { type ReadingReports, TextPage } from './TextPage';
export { each, rowsOf, type Section, type TextRow } from './textRows';
export { textScreenNames, trackText } from './trackText';
export { useLastHeld } from './useLastHeld';
