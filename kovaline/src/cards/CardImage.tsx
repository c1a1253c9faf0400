/*
 * Shows a card's image from the network, or the bundled thumbnail placeholder at the same style if
 * `uri` is undefined or empty.
 */
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { NetworkImage } from '@/Platform/Media/NetworkImage';
import { Images } from '../Images';

type Props = { uri?: string; style: StyleProp<ImageStyle> };

export const CardImage = ({ uri, style }: Props) =>
  uri ? (
    <NetworkImage uri={uri} placeholder={Images.THUMBNAIL_PLACEHOLDER} fit="cover" style={style} />
  ) : (
    <Image source={Images.THUMBNAIL_PLACEHOLDER} style={style} />
  );
