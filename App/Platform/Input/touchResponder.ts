import { createContext, useContext } from 'react';

/** True for components inside a button. */
export const InsideButtonContext = createContext(false);

const responderProps = { onStartShouldSetResponder: () => true };

/** Returns props that prevent a button around the view from taking over the view's touches on Android. */
export const useTouchResponderProps = () =>
  useContext(InsideButtonContext) ? responderProps : undefined;
