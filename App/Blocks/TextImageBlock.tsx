import { View } from 'react-native';
import { fields, list, optional, type Read, text } from '@/Backend/read';
import type { Media } from '@/Components/Pictures/MediaHelpers';
import { readMedia } from '@/Components/Pictures/readMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenLink } from './BlockHost';
import { BlockPicture } from './BlockPicture';
import { RichText } from './RichText';

const readToken = fields({ type: optional(text, ''), content: text, link: optional(text, '') });

/** A picture of which nothing is known is none: it would take room, and a page among those of the article. */
const readPicture: Read<Media | null> = (value) => {
  const picture = readMedia(value);
  return Object.values(picture).some(Boolean) ? picture : null;
};

export const readTextImage = fields({
  image: readPicture,
  htmlTokens: optional(list(list(readToken)), []),
});

type Props = { content: Read.Of<typeof readTextImage> };

/** A picture with its caption, a text, or both; the picture comes first, however the block is called. */
export function TextImageBlock({ content: { image, htmlTokens } }: Props) {
  const openLink = useOpenLink();
  return (
    <>
      {image && <BlockPicture picture={image} />}
      {htmlTokens.length > 0 && (
        <View style={ApplicationStyles.block.marginBottom}>
          <RichText paragraphs={htmlTokens} onPressLink={openLink} />
        </View>
      )}
    </>
  );
}
