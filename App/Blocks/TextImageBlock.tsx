import { View } from 'react-native';
import { fields, list, optional, type Parser, text } from '@/Backend/parsers';
import type { Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenLink } from './BlockContext';
import { BlockImage } from './BlockImage';
import { RichText } from './RichText';

const parseToken = fields({ type: optional(text, ''), content: text, link: optional(text, '') });

/** Parses an image. Returns null for an image without data, otherwise the gallery would contain an empty page. */
const parseImage: Parser<Media | null> = (value) => {
  const image = parseMedia(value);
  return Object.values(image).some(Boolean) ? image : null;
};

export const parseTextImage = fields({
  image: parseImage,
  htmlTokens: optional(list(list(parseToken)), []),
});

type Props = { content: Parser.Output<typeof parseTextImage> };

/** Shows an image, a text, or an image above a text. The image comes first even in blocks of type "txtimg". */
export function TextImageBlock({ content: { image, htmlTokens } }: Props) {
  const openLink = useOpenLink();
  return (
    <>
      {image && <BlockImage image={image} />}
      {htmlTokens.length > 0 && (
        <View style={ApplicationStyles.block.marginBottom}>
          <RichText paragraphs={htmlTokens} onPressLink={openLink} />
        </View>
      )}
    </>
  );
}
