import { type ComponentProps, memo, useEffect, useState } from 'react';
import { Image } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { ConfigurableIconCache } from '../ConfigurableIconCache';

type Props = Pick<ComponentProps<typeof RemoteImage>, 'style' | 'resizeMode'> & {
  /** An address, or the name of an icon. */
  uri: string;
  /** Stands for a name that the publisher gives no picture of its own. */
  defaultSource: BundledImage;
};

const isUrl = (text: string) => /^(https?|file):/.test(text);

/** An icon: the copy on the device where there is one. */
export const CachedIconImage = memo(({ uri, defaultSource, ...props }: Props) => {
  const [resolvedUri, setResolvedUri] = useState('');
  useEffect(() => {
    ConfigurableIconCache.localImagePath(uri, (_, path = uri) => setResolvedUri(path));
  }, [uri]);
  return isUrl(resolvedUri) ? (
    <RemoteImage {...props} source={{ uri: resolvedUri }} defaultSource={defaultSource} />
  ) : (
    <Image {...props} source={defaultSource} />
  );
});
