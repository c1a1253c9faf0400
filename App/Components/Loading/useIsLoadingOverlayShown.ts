import { useSelector } from '@/Store/hooks';

/**
 * Returns whether a loading overlay should block the app. While the phone is offline, it returns false,
 * because the request may wait for the network for a long time.
 */
export const useIsLoadingOverlayShown = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
