import { type ComponentProps, memo, useEffect, useState } from 'react';
import { Image } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { ConfigurableIconCache } from '../ConfigurableIconCache';

type Props = Pick<ComponentProps<typeof RemoteImage>, 'style' | 'resizeMode'> & {
  /** A URL or the name of an icon. */
  uri: string;
  /** Shown if the icon cache has no image for the name. */
  defaultSource: BundledImage;
};

const isUrl = (text: string) => /^(https?|file):/.test(text);

/** Shows an icon from the icon cache. If the icon isn't cached, loads the icon from its URL. */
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
