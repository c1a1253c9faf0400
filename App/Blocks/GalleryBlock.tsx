import { fields, list, optional, type Read } from '@/Backend/read';
import { readMedia } from '@/Components/Pictures/readMedia';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useOpenPicture } from './BlockHost';
import { BlockPicture } from './BlockPicture';
import { PictureGrid } from './PictureGrid';

export const readGallery = fields({ images: optional(list(readMedia), []) });

/** The pictures of an article that stand together. */
export function GalleryBlock({ content: { images } }: { content: Read.Of<typeof readGallery> }) {
  const openPicture = useOpenPicture();
  const [only] = images;
  if (images.length === 1 && only) return <BlockPicture picture={only} />;
  return (
    <PictureGrid
      pictures={images}
      onPress={({ media_id }) => openPicture(media_id)}
      style={ApplicationStyles.block.marginBottom}
    />
  );
}
