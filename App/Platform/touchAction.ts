import type { ViewProps } from 'react-native';

/** The swipes with one finger that a browser keeps for scrolling: both ways, back, on, or none. */
export type TouchAction = 'pan-x' | 'pan-left' | 'pan-right' | 'none';

/** For the view around what hears gestures. Phones decide when the finger moves. */
export const touchActionProps = (_action: TouchAction): ViewProps => ({});
