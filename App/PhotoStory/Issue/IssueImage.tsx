/*
 * Shows a single image block across the screen and opens the viewer on tap. The viewer's list is
 * built from the whole issue at that moment, so the user can swipe on to images of other blocks.
 */
import { Pressable, View } from 'react-native';
import {
  getFullScreenWidthDimensions,
  getMediaImageUrl,
  type Media,
} from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { Images } from '@/Themes/Images';
import { MediaSizes } from '@/Themes/MediaSizes';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { blockMargins } from './blockMargins';
import type { IssueDetail } from './Issue';
import type { IssueTracking } from './IssueTracking';
import { useOpenIssueImages } from './useOpenIssueImages';

type Props = { image: Media; issue: IssueDetail; blockIndex: number; tracking: IssueTracking };

/** An image at full width. A tap opens a full-screen viewer with the images of all image blocks. */
export function IssueImage({ image, issue, blockIndex, tracking }: Props) {
  const style = useThemeStyle(styles);
  const openImages = useOpenIssueImages();
  const uri = getMediaImageUrl(image, MediaSizes.W640);
  // Without a URL the block takes no space, and its tap handler is never attached.
  if (!uri) return null;
  const openImage = () => {
    // Blocks of other types, and empty entries, contribute an empty array that flatMap drops. An
    // issue with the blocks image, video, image gives a list of two images. Gallery images are
    // left out, as a gallery opens its own list.
    openImages(
      issue.blocks.flatMap((block) => (block?.blockType === 'image' ? block.image : [])),
      image,
    );
    // The position sent is that of the block within the issue, not that of the image in the
    // viewer.
    tracking.trackImageTap(image.media_id, blockIndex);
  };
  return (
    <Pressable
      role="img"
      accessibilityLabel={image.caption}
      onPress={openImage}
      style={blockMargins}
    >
      <View style={style.placeholder}>
        <RemoteImage
          source={{ uri, thumbnailUrl: getMediaImageUrl(image, MediaSizes.W320) }}
          defaultSource={Images.thumbPlaceHolder_l}
          style={getFullScreenWidthDimensions(image.width, image.height)}
        />
      </View>
    </Pressable>
  );
}

/**
 * This colour sits behind the image and shows wherever the image doesn't cover it.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  placeholder: { backgroundColor: colors.skeletonColor },
}));
