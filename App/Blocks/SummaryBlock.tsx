/*
 * Parses a summary made of several lines and renders each as its own text, with a colored bar
 * along the left edge.
 */
import { Text, View } from 'react-native';
import { fields, list, type Parser, text } from '@/Backend/parsers';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

/**
 * Unlike the texts of other blocks, the list has no fallback.
 */
export const parseSummary = fields({ summary: list(text) });

/** A summary of the article, with a bar beside it. */
export function SummaryBlock({
  content: { summary },
}: {
  content: Parser.Output<typeof parseSummary>;
}) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  // Catches an empty list as well as one with only empty lines: `['', '']` joins to an empty
  // string.
  if (!summary.join('')) return null;
  return (
    <View style={style.container}>
      {summary.map((line, at) => (
        <Text key={`line ${String(at)}`} allowFontScaling={false} style={[style.line, size]}>
          {line}
        </Text>
      ))}
    </View>
  );
}

/**
 * The margin is on the lines, not on the container, so that the bar stays at the container's edge,
 * away from the text.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  container: {
    ...ApplicationStyles.block.marginBottom,
    borderLeftWidth: 4,
    borderLeftColor: colors.indicator,
  },
  line: { ...style.p1, marginHorizontal: Metrics.articleDetail.blockHorizontalMargin },
}));
