import { View } from 'react-native';

/** Stands in for a screen that is still to come: its header is there, its content is not. */
export function EmptyScreen() {
  return <View style={{ flex: 1 }} />;
}
