export { noTracking, type ReadingTracking, TextPage } from './TextPage';
export { buildRows, oneRowPerItem, type Section, type TextRow } from './textRows';
export { useLastCachedText } from './useLastCachedText';
export { useTextTracking } from './useTextTracking';
