import { View, type ViewProps } from 'react-native';
import type * as phone from './GestureRoot';

/** Browsers need none, and would load the library for it with the app. */
export const GestureRoot = (props: ViewProps) => <View {...props} />;

({ GestureRoot }) satisfies typeof phone;
