/*
 * Parses a quote and renders its message between two tinted quotation marks, with the author
 * right-aligned below. Message and author have separate sizes, both derived from the app's font
 * scale.
 */
import { Text, View } from 'react-native';
import { fields, optional, type Parser, text } from '@/Backend/parsers';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { TextSizeOptions, TextWeightOptions } from '@/Themes/textStyles';
import { fontSizeStyleForAuth, fontSizeStyleForDetail, useFontScale } from './fontScale';

/**
 * Missing texts become empty strings. An empty message hides the whole block, even if there is an
 * author; an empty author hides only its line.
 */
export const parseQuote = fields({ message: optional(text, ''), author: optional(text, '') });

/** A quote with quotation marks and its author. */
export function QuoteBlock({
  content: { message, author },
}: {
  content: Parser.Output<typeof parseQuote>;
}) {
  const style = useThemeStyle(styles);
  const fontScale = useFontScale();
  if (!message) return null;
  return (
    <View style={style.box}>
      <View style={style.row}>
        <QuotationMark source={Images.icoQuoteOpen} />
        <Text allowFontScaling={false} style={[style.message, fontSizeStyleForDetail(fontScale)]}>
          {message}
        </Text>
        <View style={style.end}>
          <QuotationMark source={Images.icoQuoteClose} />
        </View>
      </View>
      {author !== '' && (
        <Text allowFontScaling={false} style={[style.author, fontSizeStyleForAuth(fontScale)]}>
          - {author}
        </Text>
      )}
    </View>
  );
}

/**
 * Takes its color from the current theme's highlight color, so one image works in every theme.
 */
const QuotationMark = ({ source }: Pick<Parameters<typeof ThemedTintImage>[0], 'source'>) => (
  <ThemedTintImage
    source={source}
    style={markSize}
    tintColorMapping={({ colors }) => colors.highlight}
  />
);

const { smallIconDimen, screenWidth, articleDetail } = Metrics;
const markSize = { width: smallIconDimen, height: smallIconDimen };

/**
 * `maxWidth` keeps room for a mark and 25 points on each side: with a screen of 390 and icons of
 * 20, the message gets at most 300. `flexShrink` makes long text wrap instead of pushing the
 * closing mark out. `end` stretches to the row's height, which puts the closing mark level with
 * the bottom of the message.
 */
const styles = StyleFactory.createStyle(({ textStyleFactory }) => ({
  box: {
    ...ApplicationStyles.block.marginBottom,
    marginHorizontal: articleDetail.blockHorizontalMargin,
  },
  row: { flexDirection: 'row' },
  message: {
    ...textStyleFactory({ size: TextSizeOptions.h3, weight: TextWeightOptions.light }),
    flexShrink: 1,
    maxWidth: screenWidth - 2 * (25 + smallIconDimen),
    marginHorizontal: 10,
  },
  end: { justifyContent: 'flex-end' },
  author: {
    ...textStyleFactory({ size: TextSizeOptions.p2 }),
    textAlign: 'right',
    marginRight: smallIconDimen,
  },
}));
