/*
 * Renders one pressable line with a label and a value, and a thin divider below it. The caller
 * supplies both texts and the press handler, so the row keeps no state of its own.
 */
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { label: string; value: string; onClickPress: () => void };

export function ProfileInfoRow({ label, value, onClickPress }: Props) {
  const style = useThemeStyle(styles);
  // The button's `label` joins both texts into one string, such as "Gender Female", while the
  // visible texts stay in separate columns.
  return (
    <View>
      <Button label={`${label} ${value}`} onPress={onClickPress} style={style.row}>
        <Text allowFontScaling={false} numberOfLines={1} style={style.label}>
          {label}
        </Text>
        <Text allowFontScaling={false} numberOfLines={1} style={style.value}>
          {value}
        </Text>
      </Button>
      <View style={style.divider} />
    </View>
  );
}

/**
 * The flex values 1 and 3 share out the free width, a quarter for the label and the rest for the
 * value.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    height: 47,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: Metrics.largeSpace,
  },
  label: { ...style.p2, flex: 1 },
  value: { ...style.p2, flex: 3, color: colors.secondaryText },
  divider: { height: 1, backgroundColor: colors.divider },
}));
