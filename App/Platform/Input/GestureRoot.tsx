import type { ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** `ZoomGestureDetector` only works inside it. Scroll views around the detector have to be inside, too. */
export const GestureRoot = (props: ViewProps) => <GestureHandlerRootView {...props} />;
