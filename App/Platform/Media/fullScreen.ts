import { closeActionSheet } from '../Dialogs/actionSheet';
import { lockPortrait, unlockOrientation } from '../Display/orientation';
import { closeInAppBrowser } from '../Linking/inAppBrowser';

/** A film's view. */
type Film = { exitFullscreen(): Promise<void> };

let shown: Film | null = null;

/** A film fills the screen now; it alone turns with the phone. */
export function enterFullScreen(film: Film): void {
  shown = film;
  unlockOrientation();
}

/** A film is back in its place, or gone. */
export function leaveFullScreen(film: Film): void {
  if (film !== shown) return;
  shown = null;
  lockPortrait();
}

/** Closes what would cover the screen that a link opens. */
export function dismissTopFullScreen(): void {
  closeActionSheet();
  closeInAppBrowser();
  // Fails when it has closed by itself.
  shown?.exitFullscreen().catch(() => {});
}
