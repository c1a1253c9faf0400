import { View } from 'react-native';
import { fields, list, optional, type Parser, text } from '@/Backend/parsers';
import type { Media } from '@/Components/Images/MediaHelpers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenLink } from './BlockContext';
import { BlockImage } from './BlockImage';
import { RichText } from './RichText';

const parseToken = fields({ type: optional(text, ''), content: text, link: optional(text, '') });

/** A picture of which nothing is known is none: it would take room, and a page among those of the article. */
const parsePicture: Parser<Media | null> = (value) => {
  const picture = parseMedia(value);
  return Object.values(picture).some(Boolean) ? picture : null;
};

export const parseTextImage = fields({
  image: parsePicture,
  htmlTokens: optional(list(list(parseToken)), []),
});

type Props = { content: Parser.Output<typeof parseTextImage> };

/** A picture with its caption, a text, or both; the picture comes first, however the block is called. */
export function TextImageBlock({ content: { image, htmlTokens } }: Props) {
  const openLink = useOpenLink();
  return (
    <>
      {image && <BlockImage picture={image} />}
      {htmlTokens.length > 0 && (
        <View style={ApplicationStyles.block.marginBottom}>
          <RichText paragraphs={htmlTokens} onPressLink={openLink} />
        </View>
      )}
    </>
  );
}
