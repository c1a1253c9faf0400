/*
 * Parses an article's gallery and picks how to show it: a lone image becomes a `BlockImage`, and
 * other galleries go to `ImageGrid`, where a tap opens the image by its `media_id`.
 */
import { fields, list, optional, type Parser } from '@/Backend/parsers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenImage } from './BlockContext';
import { BlockImage } from './BlockImage';
import { ImageGrid } from './ImageGrid';

export const parseGallery = fields({ images: optional(list(parseMedia), []) });

/** A group of images in an article. */
export function GalleryBlock({
  content: { images },
}: {
  content: Parser.Output<typeof parseGallery>;
}) {
  const openImage = useOpenImage();
  const [only] = images;
  // An empty gallery passes this check and reaches `ImageGrid`, which renders nothing for it.
  if (images.length === 1 && only) return <BlockImage image={only} />;
  return (
    <ImageGrid
      images={images}
      onPress={({ media_id }) => openImage(media_id)}
      style={ApplicationStyles.block.marginBottom}
    />
  );
}
