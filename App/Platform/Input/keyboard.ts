import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, LayoutAnimation } from 'react-native';
import { safeArea } from '../Display/safeArea';
import { os } from '../os';

/**
 * Tells when the reader has put the keyboard away while he was writing. Android leaves the caret in the
 * field then; an iPhone ends editing by itself.
 */
export function onKeyboardHidden(listener: () => void): () => void {
  if (os === 'ios') return () => {};
  const subscription = Keyboard.addListener('keyboardDidHide', listener);
  return () => subscription.remove();
}

const [shown, hidden] =
  os === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * How much of the screen's lower end the keyboard covers. The app keeps its size then: what stands down
 * there makes room itself.
 */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(shown, (event) => {
        moveAlong(event);
        // Android leaves out what its own bar takes, which the keyboard covers too.
        const below = os === 'ios' ? 0 : safeArea.bottom;
        setHeight(event.endCoordinates.height + below);
      }),
      Keyboard.addListener(hidden, (event) => {
        moveAlong(event);
        setHeight(0);
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}

/**
 * What makes room comes as fast as the keyboard: React Native's own `scheduleLayoutAnimation` lags behind. Android tells
 * no duration, and nothing may move that way there: web pages would begin anew.
 */
function moveAlong({ duration }: KeyboardEvent) {
  if (duration) LayoutAnimation.configureNext({ duration, update: { type: 'easeOut' } });
}

/** Of what stands around a field or works with it: a press there leaves caret and keyboard where they are. */
export const keepKeyboardOpen: object = {};
