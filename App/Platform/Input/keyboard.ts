import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, LayoutAnimation } from 'react-native';
import { safeArea } from '../Display/safeArea';
import { os } from '../os';

/** Android: calls `listener` when the user hides the keyboard. iOS ends editing automatically in this case. */
export function onKeyboardHidden(listener: () => void): () => void {
  if (os === 'ios') return () => {};
  const subscription = Keyboard.addListener('keyboardDidHide', listener);
  return () => subscription.remove();
}

const [showEvent, hideEvent] =
  os === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** The height of the keyboard. The window isn't resized, so views at the bottom have to move up. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(showEvent, (event) => {
        animateLayoutWithKeyboard(event);
        // Android reports the keyboard height without the navigation bar. The keyboard also covers this bar, so add its
        // height.
        const below = os === 'ios' ? 0 : safeArea.bottom;
        setHeight(event.endCoordinates.height + below);
      }),
      Keyboard.addListener(hideEvent, (event) => {
        animateLayoutWithKeyboard(event);
        setHeight(0);
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}

/** Animates layout changes in sync with the keyboard, unlike `Keyboard.scheduleLayoutAnimation`. */
function animateLayoutWithKeyboard({ duration }: KeyboardEvent) {
  // Android reports no `duration`. Don't animate there, as layout animations would reload WebViews.
  if (duration) LayoutAnimation.configureNext({ duration, update: { type: 'easeOut' } });
}

/** Props for views around a text field: in browsers, pressing these views would take the focus from the field. */
export const keepKeyboardOpen: object = {};
