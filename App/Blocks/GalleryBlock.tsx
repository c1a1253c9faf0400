import { fields, list, optional, type Parser } from '@/Backend/parsers';
import { parseMedia } from '@/Components/Images/parseMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenPicture } from './BlockHost';
import { BlockPicture } from './BlockPicture';
import { ImageGrid } from './ImageGrid';

export const parseGallery = fields({ images: optional(list(parseMedia), []) });

/** The pictures of an article that stand together. */
export function GalleryBlock({
  content: { images },
}: {
  content: Parser.Output<typeof parseGallery>;
}) {
  const openPicture = useOpenPicture();
  const [only] = images;
  if (images.length === 1 && only) return <BlockPicture picture={only} />;
  return (
    <ImageGrid
      pictures={images}
      onPress={({ media_id }) => openPicture(media_id)}
      style={ApplicationStyles.block.marginBottom}
    />
  );
}
