/*
 * Draws a box with a text or a spinner inside a ripple button. `onPress`, `disabled` and `testID`
 * pass straight through to that button, while the other props shape the label and the look.
 */
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { RippleEffectButton } from '@/Components/RippleEffectButton';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';

type Props = {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  /** Looks as if it did nothing; only a `disabled` one does nothing. */
  isDimmed?: boolean;
  /**
   * Swaps the text for a spinner but doesn't stop presses. The caller has to disable the button or
   * ignore repeats.
   */
  isLoading?: boolean;
  /**
   * Applied last to the inner box, so a width given here replaces the 183.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** The button below a member form that sends it. */
export function FormButton({ text, isDimmed, isLoading, style, ...button }: Props) {
  return (
    <RippleEffectButton label={text} style={styles.area} {...button}>
      <View style={[styles.box, isDimmed && ApplicationStyles.buttonOpacity, style]}>
        {isLoading ? (
          <ActivityIndicator color="#f0f2f4" />
        ) : (
          <Text allowFontScaling={false} style={styles.text}>
            {text}
          </Text>
        )}
      </View>
    </RippleEffectButton>
  );
}

/**
 * The fixed size keeps the box from shrinking when the spinner replaces the text.
 */
const styles = StyleSheet.create({
  area: { alignSelf: 'center' },
  box: {
    width: 183,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: Colors.blue600,
  },
  text: { ...CommonStyles.p1Invert, textAlign: 'center' },
});
