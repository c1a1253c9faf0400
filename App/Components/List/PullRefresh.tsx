import type { ComponentType } from 'react';
import { RefreshControl } from 'react-native';

export type PullRefreshProps = {
  refreshing: boolean;
  onRefresh: () => void;
  /** Moves the spinner down by this distance in points, for example below a header that covers the list. */
  progressViewOffset?: number;
};

/** Lets the user pull down a list to refresh it. Pass it as the list's `refreshControl`. */
export const PullRefresh: ComponentType<PullRefreshProps> = (props) => (
  <RefreshControl {...props} />
);
