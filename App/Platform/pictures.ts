import type { ImageRequireSource, ImageURISource } from 'react-native';

export type Picture = ImageRequireSource | ImageURISource;

/** A table of pictures that ship with the app: `pictures({ logo: require('…/logo.png') })`. */
export const pictures = <Name extends string>(
  files: Record<Name, Picture>,
): Readonly<Record<Name, Picture>> => files;
