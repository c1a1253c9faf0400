export { noReports, type ReadingReports, TextPage } from './TextPage';
export { each, rowsOf, type Section, type TextRow } from './textRows';
export { useLastHeld } from './useLastHeld';
export { useTextReports } from './useTextReports';
