import NativeSlider from '@react-native-community/slider';
import type * as phone from './Slider';

export const Slider: typeof phone.Slider = ({ trackImage: _, ...props }) => (
  <NativeSlider {...props} />
);

({ Slider }) satisfies typeof phone;
