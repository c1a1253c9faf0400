/*
 * Turns a translated sentence into text with links. The sentence is split at titles in 《》, and
 * each part is looked up among the translated titles. A match is drawn as a link that opens the
 * document in the `WebView` screen; other parts stay plain text.
 */
import { Text } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { buildConfig } from '@/Backend/buildConfig';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * `title` is a translation key, which `open` translates for the header of the screen. `path` is
 * the last segment of the document's URL.
 */
const documents = {
  terms: { title: 'tnc', screenName: ScreenNames.TNC, path: 'TermsOfUse' },
  privacy: { title: 'privacy', screenName: ScreenNames.PRIVACY, path: 'PrivacyTerms' },
} as const;

type Document = keyof typeof documents;

type Props = {
  /** Replaces the default text, which says that the user accepts the terms by continuing. */
  content?: string;
  isAlignCenter?: boolean;
  /**
   * Runs before the navigation, with the key of the document and not its translated title.
   */
  onOpen?: (document: Document) => void;
};

/** A text about the terms and the privacy policy. Document titles in the text are links. */
export function TncPrivacyText({ content, isAlignCenter = false, onOpen }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { navigate } = useNavigation();
  // The keys must equal the titles in the sentence character for character, including the 《》, or
  // the title silently loses its link. Two different titles lead to the privacy document.
  const links = new Map<string, Document>([
    [t('tAndCContent.tnc'), 'terms'],
    [t('tAndCContent.privacy'), 'privacy'],
    [t('tAndCContent.informationCollection'), 'privacy'],
  ]);
  const open = (document: Document) => {
    onOpen?.(document);
    const { title, screenName, path } = documents[document];
    const url = `${buildConfig.TERMS_BASE_URL}/Pages/${path}?app=1`;
    navigate('WebView', { title: t(title), screenName, url });
  };
  // `||` also replaces an empty `content` with the default text.
  const line = content || t('tAndCContent.continueToAccept');
  return (
    <Text allowFontScaling={false} style={[style.line, isAlignCenter && style.centered]}>
      {line.split(/(《[^》]*》)/).map((part, at) => {
        // The capturing group in the pattern makes `split` keep the titles: 'A《B》C' becomes 'A',
        // '《B》', 'C'. A title that isn't in `links` is shown as plain text.
        const document = links.get(part);
        return document ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text never change their order
          <Text key={at} role="link" style={style.link} onPress={() => open(document)}>
            {part}
          </Text>
        ) : (
          part
        );
      })}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  line: { ...style.p3Dim, color: Colors.grey400, textAlign: 'left' },
  centered: { textAlign: 'center' },
  link: {
    ...getTypefaceStyle('PingFangHK-Regular'),
    fontSize: 12,
    lineHeight: 16,
    color: colors.link,
  },
}));
