import { View } from 'react-native';
import { fields, list, optional, type Read, text } from '@/Backend/read';
import { readMedia } from '@/Components/Pictures/readMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenLink } from './BlockHost';
import { BlockPicture } from './BlockPicture';
import { RichText } from './RichText';

const readToken = fields({ type: optional(text, ''), content: text, link: optional(text, '') });

export const readTextImage = fields({
  image: optional(readMedia, null),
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
