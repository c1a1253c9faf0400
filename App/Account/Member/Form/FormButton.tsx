/*
 * Draws a fixed-size button whose look and behavior are set separately. The props that affect the
 * look are picked out and applied to the inner box, while `onPress`, `disabled` and `testID` go on
 * to `RippleEffectButton`. `isDimmed` and `isLoading` therefore change only the appearance and do
 * not block presses.
 */
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { Spinner } from '@/Components/Loading/Spinner';
import { RippleEffectButton } from '@/Components/RippleEffectButton';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  /** Makes the button look disabled. The user can still press the button. */
  isDimmed?: boolean;
  /**
   * Replaces the text with a spinner. The button keeps `text` as its label, and the box keeps its
   * size because width and height are fixed.
   */
  isLoading?: boolean;
  /** Renders an outline instead of a filled button, for the less important of two buttons. */
  isOutlined?: boolean;
  /**
   * Applied last to the inner box, so it overrides the outlined and dimmed styles.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** The submit button of a sign-in or binding form. */
export function FormButton({
  text,
  isDimmed,
  isLoading,
  isOutlined,
  style: own,
  ...button
}: Props) {
  const style = useThemeStyle(styles);
  return (
    <RippleEffectButton label={text} style={style.area} {...button}>
      <View
        collapsable={false}
        style={[
          style.box,
          isOutlined && style.outlined,
          isDimmed && ApplicationStyles.buttonOpacity,
          own,
        ]}
      >
        {isLoading ? (
          <Spinner color="#f0f2f4" />
        ) : (
          <Text allowFontScaling={false} style={isOutlined ? style.outlinedText : style.text}>
            {text}
          </Text>
        )}
      </View>
    </RippleEffectButton>
  );
}

/**
 * Shared by both text styles, so that the outlined one differs only in color.
 */
const text = { ...CommonStyles.p1Invert, textAlign: 'center' } as const;

const styles = StyleFactory.createStyle(({ colors }) => ({
  area: { alignSelf: 'center' },
  box: {
    width: 183,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: Colors.blue600,
  },
  outlined: { borderWidth: 1, borderColor: colors.link, backgroundColor: 'transparent' },
  text,
  outlinedText: { ...text, color: colors.link },
}));
