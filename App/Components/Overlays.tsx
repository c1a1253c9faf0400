/*
 * Gathers the overlays that belong to the whole app and decides from the store and the build which
 * of them may show. Their order matters, since React Native draws later siblings over earlier
 * ones.
 */
import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { useSelector } from '@/Store/hooks';
import { DarkModeToggle } from '@/Themes/DarkModeToggle';
import { AlertDialog } from './AlertDialog';
import { getFocusedSheet } from './getFocusedSheet';
import { LoadingOverlay } from './Loading/LoadingOverlay';
import { useIsLoadingOverlayShown } from './Loading/useIsLoadingOverlayShown';
import { ModalRoot } from './Modal/ModalRoot';
import { PopUpAlertDialog } from './PopUpAlert/PopUpAlertDialog';
import { ShareSheet } from './Share/ShareSheet';

/** Renders the overlays that can cover all screens, such as alerts. Mounted once, after the navigators. */
export function Overlays() {
  const isBusy = useIsLoadingOverlayShown();
  // Compares inside the selector, so that the component depends on a boolean and not on the sheet.
  // While a sheet is focused, the loading overlay here stays hidden even if the app is busy.
  const isCoveredBySheet = useSelector((state) => getFocusedSheet(state) !== null);
  const hasDarkModeToggle = useSelector((state) => state.app.showDarkModeToggle);
  return (
    <>
      <ModalRoot />
      <LoadingOverlay isShown={isBusy && !isCoveredBySheet} />
      <PopUpAlertDialog />
      {buildConfig.ENV === ENV.STAGING && hasDarkModeToggle && <DarkModeToggle />}
      <AlertDialog />
      <ShareSheet />
    </>
  );
}
