import { useState } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import type { Picture } from '@/Platform/pictures';
import { RemotePicture } from '@/Platform/remotePicture';

type Props = { uri: string; placeholder: Picture; style: StyleProp<ImageStyle> };

/** The addresses of pictures that could not be loaded in this run. */
const failed = new Set<string>();

/** All of a picture. One that fails is not asked for again; its placeholder stays. */
export function EntranceImage({ uri, placeholder, style }: Props) {
  const [hasFailed, setHasFailed] = useState(() => failed.has(uri));
  if (!uri || hasFailed) return <Image source={placeholder} resizeMode="contain" style={style} />;
  return (
    <RemotePicture
      uri={uri}
      placeholder={placeholder}
      fit="contain"
      onError={() => {
        failed.add(uri);
        setHasFailed(true);
      }}
      style={style}
    />
  );
}
