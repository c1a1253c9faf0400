/*
 * Draws an outlined row with an icon and a label, and makes the whole row one button.
 */
import { Image, type ImageProps, StyleSheet, Text, View } from 'react-native';
import { RippleEffectButton } from '@/Components/RippleEffectButton';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { label: string; icon: ImageProps['source']; onPress: () => void };

/** A button that signs in with one login method, for example Google. */
export function MethodButton({ label, icon, onPress }: Props) {
  const style = useThemeStyle(styles);
  return (
    <RippleEffectButton label={label} onPress={onPress} style={style.button}>
      <View style={style.row}>
        <Image source={icon} style={style.icon} />
        <Text allowFontScaling={false} style={style.label}>
          {label}
        </Text>
      </View>
    </RippleEffectButton>
  );
}

/**
 * Grows with the screen height: 24 at a height of 667, and 48 at 1334.
 */
const ICON = (24 * Metrics.screenHeight) / 667;

/**
 * The icon is positioned absolutely, so it takes no space in the row. The label's left margin of
 * 64 keeps the text clear of it: at a height of 667 the icon ends at 12 + 24 = 36.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  button: { marginTop: 8, marginHorizontal: 32 },
  row: {
    height: 48,
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 2,
    borderColor: colors.secondaryText2,
  },
  icon: { position: 'absolute', left: 12, width: ICON, height: ICON },
  label: { ...style.p1, marginLeft: 64 },
}));
