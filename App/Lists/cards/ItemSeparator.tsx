/*
 * Draws a themed band with a faint line on top.
 */
import { View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The colored strip between two cards. */
export function ItemSeparator() {
  const style = useThemeStyle(styles);
  return (
    <View style={style.band}>
      <View style={style.line} />
    </View>
  );
}

/**
 * The line fills the upper 2 of the band's 4 units, and its low opacity lets the background show
 * through.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  band: { height: 4, backgroundColor: colors.background },
  line: { height: 2, backgroundColor: Colors.grey100, opacity: 0.16 },
}));
