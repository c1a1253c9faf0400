import { Text, View } from 'react-native';
import { fields, list, optional, type Read, text } from '@/Backend/read';
import { readMedia } from '@/Components/Pictures/readMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useOpenLink } from './BlockHost';
import { BlockPicture } from './BlockPicture';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

const readToken = fields({ type: optional(text, ''), content: text, link: optional(text, '') });

export const readTextImage = fields({
  image: optional(readMedia, null),
  htmlTokens: optional(list(list(readToken)), []),
});

type Content = Read.Of<typeof readTextImage>;

/** A picture with its caption, a text, or both; the picture comes first, however the block is called. */
export const TextImageBlock = ({ content: { image, htmlTokens } }: { content: Content }) => (
  <>
    {image && <BlockPicture picture={image} />}
    {htmlTokens.length > 0 && <RichText paragraphs={htmlTokens} />}
  </>
);

function RichText({ paragraphs }: { paragraphs: Content['htmlTokens'] }) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  const openLink = useOpenLink();
  return (
    <View style={ApplicationStyles.block.marginBottom}>
      {paragraphs.map((tokens, at) => (
        <Text
          key={`paragraph ${String(at)}`}
          allowFontScaling={false}
          style={[style.text, size, style.paragraph, at < paragraphs.length - 1 && style.space]}
        >
          {tokens.map(({ type, content, link }, place) => {
            const isLink = link !== '' && (type === 'link' || type === 'boldLink');
            return (
              <Text
                key={`piece ${String(place)}`}
                allowFontScaling={false}
                style={[tokenStyles.get(type)?.map((name) => style[name]), size]}
                {...(isLink && { role: 'link', onPress: () => openLink(link) })}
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
  // Android's letters know no weight between the usual and the bold one.
  bold: { ...style.p1Heavy, fontWeight: 'bold' },
  link: { color: colors.link },
  paragraph: { marginHorizontal: Metrics.articleDetail.blockHorizontalMargin },
  space: { marginBottom: 20 },
}));
