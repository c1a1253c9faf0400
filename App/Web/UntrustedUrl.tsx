/*
 * Renders a URL as a single centred line of themed text. It doesn't check the URL, so the caller
 * must decide whether the page needs it.
 */
import { Text } from 'react-native';
import { testProps } from '@/Components/testProps';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** Shows the URL of an untrusted page on screens without a header. */
export function UntrustedUrl({ url }: { url: string }) {
  const style = useThemeStyle(styles);
  // With one line, a long URL loses its end rather than pushing the page down.
  return (
    <Text numberOfLines={1} style={style.url} {...testProps('webview-untrusted-url')}>
      {url}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ style, colors }) => ({
  url: {
    ...style.p3Dim,
    paddingHorizontal: Metrics.spaceHorizontal,
    paddingVertical: Metrics.smallSpace,
    textAlign: 'center',
    backgroundColor: colors.foreground,
  },
}));
