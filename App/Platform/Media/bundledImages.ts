import type { ImageRequireSource, ImageURISource } from 'react-native';

export type BundledImage = ImageRequireSource | ImageURISource;

/** A table of pictures that ship with the app: `pictures({ logo: require('…/logo.png') })`. */
export const defineImages = <Name extends string>(
  files: Record<Name, BundledImage>,
): Readonly<Record<Name, BundledImage>> => files;
