import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { testProps } from '@/Components/testProps';
import { secondToDuration } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { topInset } from './TopBar';
import type { PageOf, ViewerPage } from './ViewerPage';

const IN_A_ROW = 3;
const GUTTER = 3;

type Props = { pages: readonly ViewerPage[]; onPick: (page: number) => void };

/** Thumbnails of all pictures and films. */
export const Grid = ({ pages, onPick }: Props) => (
  <ScrollView contentContainerStyle={styles.grid}>
    {pages.map(
      (page, at) =>
        (page.kind === 'film' || (page.kind === 'picture' && !page.isLost)) && (
          <Thumbnail key={`page ${String(at)}`} page={page} at={at} onPress={() => onPick(at)} />
        ),
    )}
  </ScrollView>
);

type ThumbnailProps = { page: PageOf<'picture' | 'film'>; at: number; onPress: () => void };

function Thumbnail({ page, at, onPress }: ThumbnailProps) {
  const t = useTranslate();
  const uri =
    page.kind === 'film'
      ? page.video.thumbnails?.defaultQuality || page.video.thumbnail
      : getSizedImageUrl(page.picture, 'small');
  const duration = page.kind === 'film' ? page.video.duration : 0;
  return (
    <Button
      label={page.words?.title || page.words?.text || `${t('gallery')} ${at + 1}`}
      onPress={onPress}
      {...testProps(`gallery-thumbnail${at}-btn`)}
    >
      <RemoteImage
        source={{ uri }}
        defaultSource={Images.thumbPlaceHolder_square}
        style={styles.picture}
      />
      {duration > 0 && (
        <View style={styles.badge}>
          <Image source={Images.icoVideoIndicator} style={styles.icon} />
          <Text allowFontScaling={false} style={CommonStyles.display09ThumbIndicator}>
            {secondToDuration(duration)}
          </Text>
        </View>
      )}
    </Button>
  );
}

const side = Math.floor((Metrics.screenWidth - GUTTER * (IN_A_ROW - 1)) / IN_A_ROW);
const { badgePadding } = Metrics.listItem;

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GUTTER,
    paddingTop: Metrics.actionBarHeight + topInset,
    paddingBottom: Metrics.actionBarHeight,
  },
  picture: { width: side, height: side, backgroundColor: Colors.steel1 },
  badge: {
    position: 'absolute',
    right: badgePadding,
    bottom: badgePadding,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 22,
    paddingHorizontal: 5,
    borderRadius: 2,
    backgroundColor: Colors.black40,
  },
  icon: { width: 12, height: 12 },
});
