import { useSelector } from '@/Store/hooks';

/** Returns whether to show a loading overlay. False while offline, because requests wait for the connection. */
export const useIsLoadingOverlayShown = () =>
  useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
