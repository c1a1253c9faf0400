import { Text } from 'react-native';
import { useTexts } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { typeface } from '@/Themes/typeface';

type Props = {
  /** The whole line, in place of the one that speaks of signing in. */
  content?: string;
  isAlignCenter?: boolean;
  handleTapTNC?: () => void;
  handleTapPrivacyTerms?: () => void;
};

/**
 * Names the documents that apply; their titles in the line are links. `termsPage` and `privacyPage` are
 * where they lead.
 */
export function TncPrivacyText({
  content,
  isAlignCenter = false,
  handleTapTNC,
  handleTapPrivacyTerms,
}: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const handlers = new Map([
    [t('tAndCContent.tnc'), handleTapTNC],
    [t('tAndCContent.privacy'), handleTapPrivacyTerms],
    [t('tAndCContent.informationCollection'), handleTapPrivacyTerms],
  ]);
  const line = content || t('tAndCContent.continueToAccept');
  return (
    <Text allowFontScaling={false} style={[style.line, isAlignCenter && style.centred]}>
      {line.split(/(《[^》]*》)/).map((part, at) =>
        handlers.has(part) ? (
          // The parts of a line have no other name than their place.
          // biome-ignore lint/suspicious/noArrayIndexKey: see above
          <Text key={at} role="link" style={style.link} onPress={handlers.get(part)}>
            {part}
          </Text>
        ) : (
          part
        ),
      )}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  line: { ...style.p3Dim, color: Colors.grey400, textAlign: 'left' },
  centred: { textAlign: 'center' },
  link: { ...typeface('PingFangHK-Regular'), fontSize: 12, lineHeight: 16, color: colors.link },
}));
