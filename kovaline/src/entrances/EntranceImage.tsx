import { useState } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import type { Picture } from '@/Platform/pictures';
import { RemotePicture } from '@/Platform/remotePicture';

type Props = { uri: string; placeholder: Picture; style: StyleProp<ImageStyle> };

/** All of a picture. One that fails is not asked for again; its placeholder stays. */
export function EntranceImage({ uri, placeholder, style }: Props) {
  const [hasFailed, setHasFailed] = useState(false);
  if (!uri || hasFailed) return <Image source={placeholder} resizeMode="contain" style={style} />;
  return (
    <RemotePicture
      uri={uri}
      placeholder={placeholder}
      fit="contain"
      onError={() => setHasFailed(true)}
      style={style}
    />
  );
}
