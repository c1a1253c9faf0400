import NativeSlider from '@react-native-community/slider';
import { StyleSheet, type ViewStyle } from 'react-native';
import type * as phone from './Slider';

const moves: Readonly<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
};

/** The library's own knows fingers only. */
export const Slider: typeof phone.Slider = ({ trackImage: _, ...props }) => {
  const { value = 0, step = 1, minimumValue = 0, maximumValue = 1, onValueChange } = props;
  return (
    <NativeSlider
      {...props}
      // A mouse would mark it, and then carry off a copy in place of the knob.
      style={[props.style, styles.unmarked]}
      tabIndex={0}
      aria-valuemin={minimumValue}
      aria-valuemax={maximumValue}
      aria-valuenow={value}
      onKeyDown={({ nativeEvent }) => {
        const next = value + (moves[nativeEvent.key] ?? 0) * step;
        if (next !== value && next >= minimumValue && next <= maximumValue) onValueChange?.(next);
      }}
    />
  );
};

// Browsers alone know it.
const styles = StyleSheet.create({ unmarked: { userSelect: 'none' } as ViewStyle });

({ Slider }) satisfies typeof phone;
