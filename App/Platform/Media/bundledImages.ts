import type { ImageRequireSource, ImageURISource } from 'react-native';

export type BundledImage = ImageRequireSource | ImageURISource;

/** Declares images that are bundled with the app: `defineImages({ logo: require('…/logo.png') })`. */
export const defineImages = <Name extends string>(
  files: Record<Name, BundledImage>,
): Readonly<Record<Name, BundledImage>> => files;
