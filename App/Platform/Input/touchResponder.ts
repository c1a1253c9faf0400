import { createContext, useContext } from 'react';

/** Whether what stands here is part of a button. */
export const InsideButtonContext = createContext(false);

const take = { onStartShouldSetResponder: () => true };

/**
 * For a view with controls of its own. Android lets a button take the finger away from them as soon as that moves,
 * unless the view wants it first.
 */
export const useTouchResponder = () => (useContext(InsideButtonContext) ? take : undefined);
