import { useSelector } from '@/Store/hooks';

/**
 * Returns whether a loading overlay should block the app. Always false while the phone is offline, because requests
 * wait for the connection and the overlay would block the app until then.
 */
export const useIsLoadingOverlayShown = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
