import { ListCell } from './ListCell.web';

/** Measured with 500 rows on a slow processor. */
export const listSettings = {
  windowSize: 5,
  initialNumToRender: 5,
  maxToRenderPerBatch: 4,
  updateCellsBatchingPeriod: 16,
  CellRendererComponent: ListCell,
};

/** Measured on the front page, with all that stands between its news. */
export const rushSettings = { windowSize: 7, maxToRenderPerBatch: 6 };
