import { View, type ViewProps } from 'react-native';
import type * as phone from './GestureRoot';

/** Doesn't load the gesture library, as the web version of `ZoomGestureDetector` doesn't need it. */
export const GestureRoot = (props: ViewProps) => <View {...props} />;

({ GestureRoot }) satisfies typeof phone;
