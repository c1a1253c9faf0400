/*
 * Draws the marks that tell what an article contains. Those for images are absolutely positioned,
 * so they take up no room and need a parent view with the image's bounds: chips sit at the lower
 * right and type icons at the upper right, so one of each fits on an image. The others are laid
 * out in line with their neighbours. The chips share `styles.chip` and `chipText`, and the type
 * icons share one frame.
 */
import type { ReactNode } from 'react';
import { Image, type ImageStyle, type StyleProp, StyleSheet, Text, View } from 'react-native';
import { secondToDuration } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { systemFont } from '@/Platform/Display/font';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { useTheme } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';

/* Small icons and labels for images and titles. Badges on an image are positioned in one of its corners. */

type MarkProps = { style?: StyleProp<ImageStyle> };

/**
 * A given `style` replaces the default instead of adding to it, so a style with only a margin
 * loses the size that fits the title's line.
 */
export const SponsorContent = ({ style = styles.mark }: MarkProps) => (
  <Image source={Images.vxIcoSponsor} style={style} />
);

/** A cart icon that marks articles of the shopping guide. */
export const ShopContent = ({ style = styles.mark }: MarkProps) => (
  <Image source={Images.icoCart} style={style} />
);

/** Shows the number of images in an article. */
export function ImageCountBadge({ count }: { count?: number | null }) {
  const t = useTranslate();
  // Covers 0 as well as null and undefined. The return has to stay below the hook, because React
  // needs the same hooks to run on every render.
  if (!count) return null;
  return (
    <View style={[styles.chip, styles.photoCountChip]}>
      <Image source={Images.vxIcoGalleryIndicator} style={styles.photoCountIcon} />
      <Text allowFontScaling={false} style={styles.photoCountText}>
        {count + t('photoBadge')}
      </Text>
    </View>
  );
}

/** Marks the thumbnail of a video and shows the video's duration. `duration` is in seconds. */
export function VideoIcon({ video }: { video?: { duration?: number | null } | null }) {
  // An empty object counts as no video, but `{ duration: 0 }` or `{ duration: null }` still gets
  // the icon, without a time.
  if (!video || Object.keys(video).length === 0) return null;
  const duration = video.duration ?? 0;
  return (
    <View style={styles.chip}>
      <Image source={Images.icoVideoIndicator} style={styles.videoIcon} />
      {duration > 0 && <BadgeText>{secondToDuration(duration)}</BadgeText>}
    </View>
  );
}

export const ShareIcon = () => (
  <ThemedTintImage
    source={Images.vxIcoShare}
    style={styles.shareIcon}
    tintColorMapping={({ colors }) => colors.secondaryText}
  />
);

/** Marks articles that the editors recommend. */
export function FeatureBadge() {
  // The background is set while rendering because it depends on the theme, which the static styles
  // below can't follow.
  const t = useTranslate();
  const { theme } = useTheme();
  return (
    <View style={[styles.feature, { backgroundColor: theme.colors.indicator }]}>
      <Text allowFontScaling={false} style={styles.featureText}>
        {t('featureContent')}
      </Text>
    </View>
  );
}

/**
 * An empty `text` would still draw the chip with its padding, so the caller decides whether to
 * render the badge.
 */
export const IssueBadge = ({ text }: { text: string }) => (
  <View style={styles.chip}>
    <BadgeText>{text}</BadgeText>
  </View>
);

export const IssueBadgeImage = () => <ArticleTypeIcon source={Images.vxBtnIssueSmall} />;
export const PhotoStoryBadgeImage = () => <ArticleTypeIcon source={Images.vxBtnPhotostorySmall} />;
export const VideoBadgeImage = () => <ArticleTypeIcon source={Images.vxBtnPlayRectSmall} />;

/**
 * Font scaling is off because the chip's height is fixed: larger text wouldn't fit.
 */
const BadgeText = ({ children }: { children: ReactNode }) => (
  <Text allowFontScaling={false} style={styles.chipText}>
    {children}
  </Text>
);

/**
 * The image is 15 points wide in a frame of 16, so half a point of the background shows on each
 * side.
 */
const ArticleTypeIcon = ({ source }: { source: BundledImage }) => (
  <View style={styles.typeIcon}>
    <Image source={source} style={styles.typeIconImage} />
  </View>
);

const { titleLineHeight, titleRatio } = Metrics.listItem;

/**
 * The order matters: the typeface overrides the common style, and the size of 10 overrides both.
 */
const chipText = {
  ...CommonStyles.display09ThumbIndicator,
  ...getTypefaceStyle('PingFangSC-Regular'),
  fontSize: 10,
};

/**
 * `photoCountChip` is applied after `chip`, so its height of 16 and its zero padding win. A plain
 * chip has 18 - 2 - 2 = 14 points inside, enough for the 12-point video icon. The margin of
 * `feature` grows with the title and is cut to whole points: a ratio of 1.2 gives 9.6, so 9.
 */
const styles = StyleSheet.create({
  mark: { width: titleLineHeight, height: titleLineHeight },
  chip: {
    position: 'absolute',
    right: 9,
    bottom: 6,
    height: 18,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 2,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  chipText: { ...chipText, textAlign: 'center' },
  photoCountChip: { height: 16, paddingVertical: 0 },
  photoCountText: { ...chipText, marginLeft: 4 },
  photoCountIcon: { width: 8, height: 8 },
  videoIcon: { width: 12, height: 12, marginRight: 2 },
  shareIcon: { width: 20, height: 20 },
  feature: {
    marginRight: Math.trunc(8 * titleRatio),
    paddingHorizontal: 3,
    paddingVertical: 2,
  },
  featureText: { ...systemFont, fontSize: 10, color: Colors.white },
  typeIcon: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.vx_btnPlayRect_back_small,
  },
  typeIconImage: { width: 15, height: 15 },
});
