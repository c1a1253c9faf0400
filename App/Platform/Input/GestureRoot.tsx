import type { ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** Phones hear the gestures of `ZoomTouches` only inside of it. It also has to hold what scrolls around them. */
export const GestureRoot = (props: ViewProps) => <GestureHandlerRootView {...props} />;
