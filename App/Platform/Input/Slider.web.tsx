import NativeSlider from '@react-native-community/slider';
import { StyleSheet, type ViewStyle } from 'react-native';
import type * as phone from './Slider';

const stepsByKey: Readonly<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
};

/** Adds keyboard support: the library's web version only handles touches and the mouse. */
export const Slider: typeof phone.Slider = ({ trackImage: _, ...props }) => {
  const { value = 0, step = 1, minimumValue = 0, maximumValue = 1, onValueChange } = props;
  return (
    <NativeSlider
      {...props}
      // Prevents the mouse from selecting the slider's thumb and dragging a copy of it.
      style={[props.style, styles.notSelectable]}
      tabIndex={0}
      aria-valuemin={minimumValue}
      aria-valuemax={maximumValue}
      aria-valuenow={value}
      onKeyDown={({ nativeEvent }) => {
        const next = value + (stepsByKey[nativeEvent.key] ?? 0) * step;
        if (next !== value && next >= minimumValue && next <= maximumValue) onValueChange?.(next);
      }}
    />
  );
};

// React Native has no types for web-only styles.
const styles = StyleSheet.create({ notSelectable: { userSelect: 'none' } as ViewStyle });

({ Slider }) satisfies typeof phone;
