import { createContext, useContext } from 'react';

/** True inside a button. */
export const InsideButtonContext = createContext(false);

const responderProps = { onStartShouldSetResponder: () => true };

/**
 * Props for a view with its own touch controls, e.g. a video player. Otherwise, on Android, a surrounding
 * button takes over the touch as soon as the finger moves.
 */
export const useTouchResponder = () =>
  useContext(InsideButtonContext) ? responderProps : undefined;
