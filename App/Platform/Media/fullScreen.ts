import { closeActionSheet } from '../Dialogs/actionSheet';
import { lockPortrait, unlockOrientation } from '../Display/orientation';
import { closeInAppBrowser } from '../Linking/inAppBrowser';

/** A video player that can exit full screen. */
type FullScreenVideo = { exitFullscreen(): Promise<void> };

let currentVideo: FullScreenVideo | null = null;

/** Lets the app rotate to landscape. Call it when a video enters full screen. */
export function enterFullScreen(video: FullScreenVideo): void {
  currentVideo = video;
  unlockOrientation();
}

/** Locks the app to portrait again. Call it when the video exits full screen or unmounts. */
export function leaveFullScreen(video: FullScreenVideo): void {
  if (video !== currentVideo) return;
  currentVideo = null;
  lockPortrait();
}

/** Closes the action sheet, in-app browser or video that would cover a screen opened by a link. */
export function dismissTopFullScreen(): void {
  closeActionSheet();
  closeInAppBrowser();
  // Rejects if the video has already exited full screen.
  currentVideo?.exitFullscreen().catch(() => {});
}
