import { AccessibilityInfo } from 'react-native';
import { os } from '../os';

/** Makes VoiceOver read the text aloud. No-op on Android: TalkBack announces live regions automatically. */
export function announceForAccessibility(text: string): void {
  // Queue the text, so that it doesn't interrupt the current announcement, e.g. of the button just pressed.
  if (os === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}
