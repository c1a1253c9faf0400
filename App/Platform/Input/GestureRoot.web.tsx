import { View, type ViewProps } from 'react-native';
import type * as phone from './GestureRoot';

/**
 * The web version of `ZoomGestureDetector` doesn't need a root. This avoids loading
 * the gesture library at launch.
 */
export const GestureRoot = (props: ViewProps) => <View {...props} />;

({ GestureRoot }) satisfies typeof phone;
