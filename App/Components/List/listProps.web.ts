import { ScrollView } from '@/Platform/Display/ScrollView.web';
import { ListCell } from './ListCell.web';

/** Measured with 500 rows on a slow processor. */
export const defaultListProps = {
  windowSize: 5,
  initialNumToRender: 5,
  maxToRenderPerBatch: 4,
  updateCellsBatchingPeriod: 16,
  CellRendererComponent: ListCell,
  renderScrollComponent: ScrollView,
  // Who sees the end stays where he is when more comes: the browser would hold on to what lies below it.
  ListFooterComponentStyle: { overflowAnchor: 'none' },
};

/** Measured on the front page, with all that stands between its news. */
export const fastScrollListProps = { windowSize: 7, maxToRenderPerBatch: 6 };
