import NativeSlider, { type SliderProps } from '@react-native-community/slider';
import { Image, type ImageSourcePropType } from 'react-native';

type Props = Omit<SliderProps, 'trackImage'> & {
  /** Only iPhones draw the track as a picture. */
  trackImage: ImageSourcePropType;
};

export const Slider = ({ trackImage, ...props }: Props) => (
  <NativeSlider {...props} trackImage={Image.resolveAssetSource(trackImage)} />
);
