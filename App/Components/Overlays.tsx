import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { useSelector } from '@/Store/hooks';
import { DarkModeToggle } from '@/Themes/DarkModeToggle';
import { AlertDialog } from './AlertDialog';
import { LoadingOverlay } from './Loading/LoadingOverlay';
import { ModalRoot } from './Modal/ModalRoot';
import { PopUpAlertDialog } from './PopUpAlert/PopUpAlertDialog';
import { ShareSheet } from './Share/ShareSheet';

/** What can lie over every screen. It is drawn once, after the navigators. */
export function Overlays() {
  // Offline, what it covers for waits for the network, however long; the reader needn't.
  const isBusy = useSelector(
    ({ ui, networkState }) => ui.app.isActivityIndicatorShown && networkState.isConnected,
  );
  const isToggleWanted = useSelector((state) => state.app.showDarkModeToggle);
  return (
    <>
      <ModalRoot />
      <LoadingOverlay isShown={isBusy} />
      <PopUpAlertDialog />
      {buildConfig.ENV === ENV.STAGING && isToggleWanted && <DarkModeToggle />}
      <AlertDialog />
      <ShareSheet />
    </>
  );
}
