import type { ComponentType } from 'react';
import { RefreshControl } from 'react-native';

export type PullRefreshProps = {
  refreshing: boolean;
  onRefresh: () => void;
  /** Offset of the spinner, for lists whose top edge is covered. */
  progressViewOffset?: number;
};

/** Pull to refresh, for a list's `refreshControl`. The list adds more props. */
export const PullRefresh: ComponentType<PullRefreshProps> = (props) => (
  <RefreshControl {...props} />
);
