import type { ComponentType } from 'react';
import { RefreshControl } from 'react-native';

export type PullRefreshProps = {
  refreshing: boolean;
  onRefresh: () => void;
  /** Offset of the spinner, for lists whose top edge is covered. */
  progressViewOffset?: number;
};

/** Lets the user pull down a list to refresh it. Pass it as the list's `refreshControl`. */
export const PullRefresh: ComponentType<PullRefreshProps> = (props) => (
  <RefreshControl {...props} />
);
