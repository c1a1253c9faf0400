import { useSelector } from '@/Store/hooks';

/**
 * Whether the reader has to wait. Offline, what the app is covered for waits for the network, however long; he
 * needn't.
 */
export const useIsBusy = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
