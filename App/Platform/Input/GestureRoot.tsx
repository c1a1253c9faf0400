import type { ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** `ZoomGestureDetector` only works inside this component. Scroll views around the detector must be inside, too. */
export const GestureRoot = (props: ViewProps) => <GestureHandlerRootView {...props} />;
