import { useSelector } from '@/Store/hooks';

/**
 * Returns whether a loading overlay should block the app. Always false while the phone is offline, because
 * the request could take very long.
 */
export const useIsLoadingOverlayShown = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
