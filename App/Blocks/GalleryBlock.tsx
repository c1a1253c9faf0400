import { fields, list, optional, type Parser } from '@/Backend/parsers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenImage } from './BlockContext';
import { BlockImage } from './BlockImage';
import { ImageGrid } from './ImageGrid';

export const parseGallery = fields({ images: optional(list(parseMedia), []) });

/** The pictures of an article that stand together. */
export function GalleryBlock({
  content: { images },
}: {
  content: Parser.Output<typeof parseGallery>;
}) {
  const openPicture = useOpenImage();
  const [only] = images;
  if (images.length === 1 && only) return <BlockImage picture={only} />;
  return (
    <ImageGrid
      images={images}
      onPress={({ media_id }) => openPicture(media_id)}
      style={ApplicationStyles.block.marginBottom}
    />
  );
}
