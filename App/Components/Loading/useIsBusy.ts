import { useSelector } from '@/Store/hooks';

/**
 * Whether a loading overlay should block the app. Not offline: the request may wait for the network for a
 * long time.
 */
export const useIsBusy = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
