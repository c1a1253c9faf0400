import { Image, type ImageStyle, type StyleProp } from 'react-native';
import type { Picture } from '@/Platform/pictures';
import { RemotePicture } from '@/Platform/remotePicture';

type Props = { uri: string; placeholder: Picture; style: StyleProp<ImageStyle> };

/** All of a picture. */
export const EntranceImage = ({ uri, placeholder, style }: Props) =>
  uri ? (
    <RemotePicture uri={uri} placeholder={placeholder} fit="contain" style={style} />
  ) : (
    <Image source={placeholder} resizeMode="contain" style={style} />
  );
