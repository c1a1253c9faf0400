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
import { blockSpace } from './blockMargins';
import type { IssueDetail } from './Issue';
import type { IssueReports } from './IssueTracking';
import { useOpenIssuePicture } from './useOpenIssueImages';

type Props = { image: Media; issue: IssueDetail; at: number; reports: IssueReports };

/** A picture as wide as the screen. A tap opens all such pictures of the issue there. */
export function IssuePicture({ image, issue, at, reports }: Props) {
  const style = useThemeStyle(styles);
  const openPicture = useOpenIssuePicture();
  const uri = getMediaImageUrl(image, MediaSizes.W640);
  if (!uri) return null;
  const press = () => {
    openPicture(
      issue.blocks.flatMap((block) => (block?.blockType === 'image' ? block.image : [])),
      image,
    );
    reports.picture(image.media_id, at);
  };
  return (
    <Pressable role="img" accessibilityLabel={image.caption} onPress={press} style={blockSpace}>
      <View style={style.frame}>
        <RemoteImage
          source={{ uri, thumbnailUrl: getMediaImageUrl(image, MediaSizes.W320) }}
          defaultSource={Images.thumbPlaceHolder_l}
          style={getFullScreenWidthDimensions(image.width, image.height)}
        />
      </View>
    </Pressable>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  frame: { backgroundColor: colors.skeletonColor },
}));
