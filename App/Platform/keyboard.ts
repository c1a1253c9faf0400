import { Keyboard } from 'react-native';
import { os } from './os';

/**
 * Tells when the reader has put the keyboard away while he was writing. Android leaves the caret in the
 * field then; an iPhone ends editing by itself.
 */
export function onKeyboardHidden(listener: () => void): () => void {
  if (os === 'ios') return () => {};
  const subscription = Keyboard.addListener('keyboardDidHide', listener);
  return () => subscription.remove();
}

/** Of a view around a field: a press beside the field leaves caret and keyboard where they are. */
export const keepsKeyboard: object = {};
