import { Image, type ImageProps } from 'react-native';
import { useTheme } from './ThemeContext';
import type { Theme, ThemeName } from './themes';

type Source = ImageProps['source'];

/** A picture with a form for each appearance: `<ThemedImage source={ThemeImages.logo} />`. */
export function ThemedImage({
  source,
  ...props
}: Omit<ImageProps, 'source'> & { source: Readonly<Record<ThemeName, Source>> }) {
  return <Image {...props} fadeDuration={0} source={useTheme().theme.getValue(source)} />;
}

type TintProps = Pick<ImageProps, 'style'> & {
  source: Source;
  /** Without a colour the picture keeps its own. */
  tintColorMapping: (theme: Theme) => string | undefined;
};

/** A picture of one colour, which follows the appearance. */
export function ThemedTintImage({ source, style, tintColorMapping }: TintProps) {
  return <Image source={source} style={style} tintColor={tintColorMapping(useTheme().theme)} />;
}
