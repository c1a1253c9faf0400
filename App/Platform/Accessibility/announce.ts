import { AccessibilityInfo } from 'react-native';
import { os } from '../os';

/** Makes VoiceOver read the text aloud. No-op on Android: TalkBack announces live regions automatically. */
export function announce(text: string): void {
  // Queued, so that the current announcement, e.g. of the button just pressed, isn't cut off.
  if (os === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}
