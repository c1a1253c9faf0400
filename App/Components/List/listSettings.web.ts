import { ListCell } from './ListCell.web';

/** Measured with 500 rows on a slow processor. */
export const listSettings = {
  windowSize: 7,
  initialNumToRender: 5,
  maxToRenderPerBatch: 6,
  updateCellsBatchingPeriod: 16,
  CellRendererComponent: ListCell,
};
