import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { useSelector } from '@/Store/hooks';
import { DarkModeToggle } from '@/Themes/DarkModeToggle';
import { AlertDialog } from './AlertDialog';
import { getFocusedSheet } from './getFocusedSheet';
import { LoadingOverlay } from './Loading/LoadingOverlay';
import { useIsBusy } from './Loading/useIsBusy';
import { ModalRoot } from './Modal/ModalRoot';
import { PopUpAlertDialog } from './PopUpAlert/PopUpAlertDialog';
import { ShareSheet } from './Share/ShareSheet';

/** What can lie over every screen. It is drawn once, after the navigators. */
export function Overlays() {
  const isBusy = useIsBusy();
  const isBelowSheet = useSelector((state) => getFocusedSheet(state) !== null);
  const isToggleWanted = useSelector((state) => state.app.showDarkModeToggle);
  return (
    <>
      <ModalRoot />
      <LoadingOverlay isShown={isBusy && !isBelowSheet} />
      <PopUpAlertDialog />
      {buildConfig.ENV === ENV.STAGING && isToggleWanted && <DarkModeToggle />}
      <AlertDialog />
      <ShareSheet />
    </>
  );
}
