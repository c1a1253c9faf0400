import { AccessibilityInfo } from 'react-native';
import { os } from '../os';

/** Has a screen reader say what has come to be seen. Android's hears of that by itself. */
export function announce(text: string): void {
  // What is being read out, such as a button after its press, is not cut short.
  if (os === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}
