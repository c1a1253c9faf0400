import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

/** `type` is "boldText", "link" or "boldLink". Any other value is plain text. */
export type TextToken = { type: string; content: string; link: string };

type Props = {
  paragraphs: readonly (readonly TextToken[])[];
  onPressLink: (link: string) => void;
  /** Overrides the default style, which is that of article texts. */
  style?: StyleProp<TextStyle>;
};

/** Text with links and bold parts. The text size is set in the app's settings. */
export function RichText({ paragraphs, onPressLink, style: customStyle }: Props) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  return (
    <View>
      {paragraphs.map((tokens, at) => (
        <Text
          key={`paragraph ${String(at)}`}
          allowFontScaling={false}
          style={[
            style.text,
            customStyle,
            size,
            style.paragraph,
            at < paragraphs.length - 1 && style.space,
          ]}
        >
          {tokens.map(({ type, content, link }, index) => {
            const isLink = link !== '' && (type === 'link' || type === 'boldLink');
            return (
              <Text
                key={`token ${String(index)}`}
                allowFontScaling={false}
                style={[tokenStyles.get(type)?.map((name) => style[name]), size]}
                {...(isLink && { role: 'link', onPress: () => onPressLink(link) })}
              >
                {content}
              </Text>
            );
          })}
        </Text>
      ))}
    </View>
  );
}

const tokenStyles = new Map<string, readonly ('bold' | 'link')[]>([
  ['boldText', ['bold']],
  ['link', ['link']],
  ['boldLink', ['bold', 'link']],
]);

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  text: style.p1,
  // Android has no font weight between regular and bold, so use bold.
  bold: { ...style.p1Heavy, fontWeight: 'bold' },
  link: { color: colors.link },
  paragraph: { marginHorizontal: Metrics.articleDetail.blockHorizontalMargin },
  space: { marginBottom: 20 },
}));
