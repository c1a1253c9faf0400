/*
 * Draws each teaser line as its own `Text` in a view whose left border is the bar. The bar color
 * comes from the theme unless the caller passes one, and the text size follows the app's font
 * scale instead of the system's.
 */
import { Text, View } from 'react-native';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

type Props = {
  /**
   * The position matters for spacing: of `['a', '\r', 'b']`, only `a` and `b` are drawn, and `a`
   * gets the space below because it isn't last.
   */
  teasers: readonly string[];
  /** Color of the bar beside the text. */
  borderLeftColor?: string;
};

/** The API sends this for an empty line. */
const EMPTY_LINE = '\r';

/** The introduction of an article, with a bar beside it. */
export function ArticleTeasers({ teasers, borderLeftColor }: Props) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  // Without any text, the border would remain as a bar beside nothing.
  if (!teasers.join('')) return null;
  return (
    <View style={[style.bar, borderLeftColor && { borderLeftColor }]}>
      {teasers.map(
        (line, at) =>
          line !== EMPTY_LINE && (
            <Text
              key={`line ${String(at)}`}
              allowFontScaling={false}
              style={[style.line, size, at < teasers.length - 1 && style.space]}
            >
              {line.replace(EMPTY_LINE, '')}
            </Text>
          ),
      )}
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  bar: {
    ...ApplicationStyles.block.marginBottom,
    borderLeftWidth: 4,
    borderLeftColor: colors.indicator,
  },
  line: {
    ...style.body03ArticleLead,
    opacity: 0.9,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
  },
  space: { marginBottom: 20 },
}));
