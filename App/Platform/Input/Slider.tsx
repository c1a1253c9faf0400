import NativeSlider, { type SliderProps } from '@react-native-community/slider';
import { Image, type ImageSourcePropType } from 'react-native';

type Props = Omit<SliderProps, 'trackImage'> & {
  /** iOS only. */
  trackImage: ImageSourcePropType;
};

export const Slider = ({ trackImage, ...props }: Props) => (
  <NativeSlider {...props} trackImage={Image.resolveAssetSource(trackImage)} />
);
