import { createContext, useContext } from 'react';

/** True for components inside a button. */
export const InsideButtonContext = createContext(false);

const responderProps = { onStartShouldSetResponder: () => true };

/**
 * Returns props for a view with its own touch controls, e.g. a video player. Without them, a button around the
 * view takes over the touch on Android as soon as the finger moves.
 */
export const useTouchResponder = () =>
  useContext(InsideButtonContext) ? responderProps : undefined;
