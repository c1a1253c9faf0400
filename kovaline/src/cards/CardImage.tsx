import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { RemotePicture } from '@/Platform/remotePicture';
import { Images } from '../Images';

type Props = { uri?: string; style: StyleProp<ImageStyle> };

export const CardImage = ({ uri, style }: Props) =>
  uri ? (
    <RemotePicture uri={uri} placeholder={Images.THUMBNAIL_PLACEHOLDER} fit="cover" style={style} />
  ) : (
    <Image source={Images.THUMBNAIL_PLACEHOLDER} style={style} />
  );
