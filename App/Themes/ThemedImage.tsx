import { Image, type ImageProps } from 'react-native';
import { useTheme } from './ThemeContext';
import type { Theme, ThemeName } from './themes';

type Source = ImageProps['source'];

/** An image with a light and a dark version: `<ThemedImage source={ThemeImages.logo} />`. */
export function ThemedImage({
  source,
  ...props
}: Omit<ImageProps, 'source'> & { source: Readonly<Record<ThemeName, Source>> }) {
  return <Image {...props} fadeDuration={0} source={useTheme().theme.getValue(source)} />;
}

type TintProps = Pick<ImageProps, 'style'> & {
  source: Source;
  /** Returns the tint color for a theme. With `undefined`, the image keeps its own colors. */
  tintColorMapping: (theme: Theme) => string | undefined;
};

/** A single-color image, tinted for the current theme. */
export function ThemedTintImage({ source, style, tintColorMapping }: TintProps) {
  return <Image source={source} style={style} tintColor={tintColorMapping(useTheme().theme)} />;
}
