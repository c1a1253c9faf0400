import { View, type ViewProps } from 'react-native';
import type * as phone from './GestureRoot';

/**
 * A plain view, which avoids loading the gesture library at launch. The web version of `ZoomGestureDetector`
 * doesn't need that library.
 */
export const GestureRoot = (props: ViewProps) => <View {...props} />;

({ GestureRoot }) satisfies typeof phone;
