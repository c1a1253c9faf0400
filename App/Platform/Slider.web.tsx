/*
 * Adds keyboard control and the ARIA values of a slider to the community slider. It stores no
 * value itself: a key press passes the next one to `onValueChange`, and the caller must hand it
 * back as `value`.
 */
import NativeSlider from '@react-native-community/slider';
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
      tabIndex={0}
      aria-valuemin={minimumValue}
      aria-valuemax={maximumValue}
      aria-valuenow={value}
      onKeyDown={({ nativeEvent }) => {
        // Other keys move by 0 and report nothing. A step beyond the range is dropped, not
        // shortened: from 0.8 with step 0.5 and maximum 1, ArrowRight gives 1.3.
        const next = value + (moves[nativeEvent.key] ?? 0) * step;
        if (next !== value && next >= minimumValue && next <= maximumValue) onValueChange?.(next);
      }}
    />
  );
};

({ Slider }) satisfies typeof phone;
