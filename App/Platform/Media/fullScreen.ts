import { closeActionSheet } from '../Dialogs/actionSheet';
import { lockPortrait, unlockOrientation } from '../Display/orientation';
import { closeInAppBrowser } from '../Linking/inAppBrowser';

/** The player of a video. */
type FullScreenVideo = { exitFullscreen(): Promise<void> };

let currentVideo: FullScreenVideo | null = null;

/** Call it when a video enters full screen. Only then does the app allow landscape. */
export function enterFullScreen(video: FullScreenVideo): void {
  currentVideo = video;
  unlockOrientation();
}

/** Call it when the video exits full screen or unmounts. */
export function leaveFullScreen(video: FullScreenVideo): void {
  if (video !== currentVideo) return;
  currentVideo = null;
  lockPortrait();
}

/** Closes everything that would cover a screen that a link opens. */
export function dismissTopFullScreen(): void {
  closeActionSheet();
  closeInAppBrowser();
  // Rejects if the video has already exited full screen.
  currentVideo?.exitFullscreen().catch(() => {});
}
