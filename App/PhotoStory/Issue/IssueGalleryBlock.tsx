import { Text, View } from 'react-native';
import { ImageGrid } from '@/Blocks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { blockSpace } from './blockSpace';
import type { IssueBlock } from './Issue';
import type { IssueReports } from './IssueTracking';
import { useOpenIssuePicture } from './useOpenIssuePicture';

type Props = { block: IssueBlock<'gallery'>; reports: IssueReports };

/** Pictures that belong together. A tap opens all of them there, also those that have no room. */
export function IssueGalleryBlock({ block: { images, title }, reports }: Props) {
  const openPicture = useOpenIssuePicture();
  if (images.length === 0) return null;
  return (
    <View style={blockSpace}>
      <ImageGrid
        images={images}
        wideRatio={3 / 4}
        placeholder={Images.bgGrey1Px}
        onPress={(picture, at, isMore) => {
          openPicture(images, picture);
          reports.picture(picture.media_id, at);
          if (isMore) reports.morePictures();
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
