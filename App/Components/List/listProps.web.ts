import { ScrollView } from '@/Platform/Display/ScrollView.web';
import { ListCell } from './ListCell.web';

/** Default props of `List`, tuned with 500 rows on a slow CPU. */
export const defaultListProps = {
  windowSize: 5,
  initialNumToRender: 5,
  maxToRenderPerBatch: 4,
  updateCellsBatchingPeriod: 16,
  CellRendererComponent: ListCell,
  renderScrollComponent: ScrollView,
  // Keeps the scroll position when more rows load. Browsers would keep the position of the footer instead.
  ListFooterComponentStyle: { overflowAnchor: 'none' },
};

/** Additional props for lists that users scroll quickly, tuned on the home screen. */
export const fastScrollListProps = { windowSize: 7, maxToRenderPerBatch: 6 };
