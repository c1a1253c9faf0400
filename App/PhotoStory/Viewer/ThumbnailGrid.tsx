/*
 * Shows image and video pages as square tiles that wrap into rows. Pages of other kinds and images
 * that failed to load are left out, but each tile keeps its index in the full `pages` array, and
 * that index is what `onSelect` receives. The tile size is calculated once from the screen width,
 * when the module loads.
 */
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

/**
 * Nothing counts the tiles in a row. This number only determines `side`, and the wrapping does the
 * rest.
 */
const COLUMNS = 3;
const GUTTER = 3;

type Props = { pages: readonly ViewerPage[]; onSelect: (page: number) => void };

/** Thumbnails of all images and videos. */
export const ThumbnailGrid = ({ pages, onSelect }: Props) => (
  <ScrollView contentContainerStyle={styles.grid}>
    {pages.map(
      (page, index) =>
        (page.kind === 'video' || (page.kind === 'image' && !page.hasLoadError)) && (
          <Thumbnail
            key={`page ${String(index)}`}
            page={page}
            index={index}
            onPress={() => onSelect(index)}
          />
        ),
    )}
  </ScrollView>
);

/**
 * `index` counts pages, not tiles. With an image, an ad and a video, the second tile has index 2,
 * and without a caption its label ends in 3.
 */
type ThumbnailProps = { page: PageOf<'image' | 'video'>; index: number; onPress: () => void };

function Thumbnail({ page, index, onPress }: ThumbnailProps) {
  const t = useTranslate();
  // `||` also skips an empty URL, so a video without a usable `defaultQuality` falls back to its
  // plain thumbnail.
  const uri =
    page.kind === 'video'
      ? page.video.thumbnails?.defaultQuality || page.video.thumbnail
      : getSizedImageUrl(page.image, 'small');
  // Images get 0 and so never show the badge, nor does a video of length 0. Keep the comparison
  // `duration > 0` below: a bare 0 would be rendered as text outside a `Text`, which React Native
  // rejects.
  const duration = page.kind === 'video' ? page.video.duration : 0;
  return (
    <Button
      label={page.caption?.title || page.caption?.text || `${t('gallery')} ${index + 1}`}
      onPress={onPress}
      {...testProps(`gallery-thumbnail${index}-btn`)}
    >
      <RemoteImage
        source={{ uri }}
        defaultSource={Images.thumbPlaceHolder_square}
        style={styles.image}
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

/**
 * Rounded down so that a row always fits. A width of 400 leaves 394 after two gaps, which gives
 * 131 and a row of 399. With 132 the row would need 402, and the third tile would wrap.
 */
const side = Math.floor((Metrics.screenWidth - GUTTER * (COLUMNS - 1)) / COLUMNS);
const { badgePadding } = Metrics.listItem;

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GUTTER,
    paddingTop: Metrics.actionBarHeight + topInset,
    paddingBottom: Metrics.actionBarHeight,
  },
  image: { width: side, height: side, backgroundColor: Colors.steel1 },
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
