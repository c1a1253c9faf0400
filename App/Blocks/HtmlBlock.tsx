import { StyleSheet, View } from 'react-native';
import { fields, optional, type Parser, text } from '@/Backend/parsers';
import { useTranslate } from '@/I18n/translator';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { generateHtml } from '@/Web';
import { EmbeddedHtml } from './EmbeddedHtml';

export const parseHtml = fields({ htmlString: optional(text, '') });

type Props = {
  content: Parser.Output<typeof parseHtml>;
  width?: number;
  customCSS?: string;
  onLink?: (url: string) => void;
};

/** Embedded HTML in its full height, for example a table. */
export function HtmlBlock({
  content: { htmlString },
  width = Metrics.screenWidth - 10,
  customCSS,
  onLink,
}: Props) {
  const t = useTranslate();
  if (!htmlString) return null;
  const css = customCSS ? `<style>${customCSS}</style>` : '';
  return (
    <View style={styles.block}>
      <EmbeddedHtml
        html={generateHtml(css + htmlString)}
        title={t('screenReader.embedded')}
        width={width}
        onLink={onLink}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    ...ApplicationStyles.block.marginBottom,
    alignSelf: 'center',
    // The HTML has dark text, also in dark mode, so the background must be light.
    backgroundColor: 'white',
  },
});
