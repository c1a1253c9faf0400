import { View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** Stands in for a screen that is still to come: its header is there, its content is not. */
export function EmptyScreen() {
  return <View style={useThemeStyle(styles).page} />;
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flex: 1, backgroundColor: colors.background },
}));
