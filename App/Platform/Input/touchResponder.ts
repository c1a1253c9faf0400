import { createContext, useContext } from 'react';

/** True for components inside a button. */
export const InsideButtonContext = createContext(false);

const responderProps = { onStartShouldSetResponder: () => true };

/**
 * Returns props for a view with its own touch controls, e.g. a video player. On Android, they prevent a button around
 * the view from taking over the touch.
 */
export const useTouchResponderProps = () =>
  useContext(InsideButtonContext) ? responderProps : undefined;
