import type { ComponentType } from 'react';
import { RefreshControl } from 'react-native';

export type PullRefreshProps = {
  refreshing: boolean;
  onRefresh: () => void;
  /** Where the sign stands when something covers the list's upper edge. */
  progressViewOffset?: number;
};

/** Given to a list as its `refreshControl`. The list adds properties of its own. */
export const PullRefresh: ComponentType<PullRefreshProps> = (props) => (
  <RefreshControl {...props} />
);
