/*
 * Shows a gallery block as an image grid with an optional caption below. A tap opens the viewer at
 * the tapped image and then sends the tracking events.
 */
import { Text, View } from 'react-native';
import { ImageGrid } from '@/Blocks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { blockMargins } from './blockMargins';
import type { IssueBlock } from './Issue';
import type { IssueTracking } from './IssueTracking';
import { useOpenIssueImages } from './useOpenIssueImages';

type Props = { block: IssueBlock<'gallery'>; tracking: IssueTracking };

/** A grid of images. A tap opens all images full screen, including those that are not in the grid. */
export function IssueGalleryBlock({ block: { images, title }, tracking }: Props) {
  const openImages = useOpenIssueImages();
  // A block without images renders nothing, not even its title. The hook above must stay before
  // this return, so that React sees the same hooks on each render.
  if (images.length === 0) return null;
  return (
    <View style={blockMargins}>
      <ImageGrid
        images={images}
        wideRatio={3 / 4}
        placeholder={Images.bgGrey1Px}
        hasThumbnails
        onPress={(image, index, isMore) => {
          // The viewer gets the whole block's images, not just the visible cells. A tap with
          // isMore set sends two events: the image tap and the tap for more images.
          openImages(images, image);
          tracking.trackImageTap(image.media_id, index);
          if (isMore) tracking.trackMoreImagesTap();
        }}
      />
      {title !== '' && (
        <Text allowFontScaling={false} style={caption}>
          {title}
        </Text>
      )}
    </View>
  );
}

const caption = {
  ...CommonStyles.caption01Photo,
  marginTop: 8,
  marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
};
