/*
 * Shows an entrance's image from the network, or the caller's placeholder if `uri` is empty. Both
 * branches scale the image to fit inside `style`, so switching between them keeps the layout.
 */
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { NetworkImage } from '@/Platform/Media/NetworkImage';

type Props = { uri: string; placeholder: BundledImage; style: StyleProp<ImageStyle> };

/** Shows the whole image without cropping. */
export const EntranceImage = ({ uri, placeholder, style }: Props) =>
  uri ? (
    <NetworkImage uri={uri} placeholder={placeholder} fit="contain" style={style} />
  ) : (
    <Image source={placeholder} resizeMode="contain" style={style} />
  );
