/*
 * Resolves the track's image to an asset source for the library's slider, and passes all other
 * props on unchanged.
 */
import NativeSlider, { type SliderProps } from '@react-native-community/slider';
import { Image, type ImageSourcePropType } from 'react-native';

type Props = Omit<SliderProps, 'trackImage'> & {
  /** Image of the slider's track. iOS only. */
  trackImage: ImageSourcePropType;
};

export const Slider = ({ trackImage, ...props }: Props) => (
  <NativeSlider {...props} trackImage={Image.resolveAssetSource(trackImage)} />
);
