import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

/** "boldText", "link" or "boldLink"; anything else is plain. */
export type TextToken = { type: string; content: string; link: string };

type Props = {
  paragraphs: readonly (readonly TextToken[])[];
  onPressLink: (link: string) => void;
  /** Over that of articles. */
  style?: StyleProp<TextStyle>;
};

/** Text with links and bold letters, in the size that the reader has chosen. */
export function RichText({ paragraphs, onPressLink, style: own }: Props) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  return (
    <View>
      {paragraphs.map((pieces, at) => (
        <Text
          key={`paragraph ${String(at)}`}
          allowFontScaling={false}
          style={[
            style.text,
            own,
            size,
            style.paragraph,
            at < paragraphs.length - 1 && style.space,
          ]}
        >
          {pieces.map(({ type, content, link }, place) => {
            const isLink = link !== '' && (type === 'link' || type === 'boldLink');
            return (
              <Text
                key={`piece ${String(place)}`}
                allowFontScaling={false}
                style={[pieceStyles.get(type)?.map((name) => style[name]), size]}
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

const pieceStyles = new Map<string, readonly ('bold' | 'link')[]>([
  ['boldText', ['bold']],
  ['link', ['link']],
  ['boldLink', ['bold', 'link']],
]);

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  text: style.p1,
  // Android's letters know no weight between the usual and the bold one.
  bold: { ...style.p1Heavy, fontWeight: 'bold' },
  link: { color: colors.link },
  paragraph: { marginHorizontal: Metrics.articleDetail.blockHorizontalMargin },
  space: { marginBottom: 20 },
}));
