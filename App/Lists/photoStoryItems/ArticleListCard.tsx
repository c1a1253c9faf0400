/*
 * Renders an article card in one of three arrangements: a big image, a row of three images, or a
 * small image beside the text. displayMode is first reduced to a Layout, which then selects the
 * image size, the place of the badge and the analytics actions. Title, footer and badge are
 * prepared once and placed by the branch for that layout. A tap reaches the caller through onPress
 * and, if there is a category, also the Tracker. Because of memo, callers should keep onPress and
 * the image arrays stable, or the card renders again each time.
 */
import { memo, type ReactNode } from 'react';
import { Image, Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { cardTitleProps } from '@/Components/cardTitleProps';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { LinkText } from '@/Components/Text/LinkText';
import { secondToDuration } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { ListItemPressType } from '@/News';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import type { ItemFooterProps } from '../items/itemProps';
import { ListItemFooter } from '../items/ListItemFooter';

type Target = (typeof ListItemPressType)['Image' | 'Text'];

type Props = Omit<PressableProps, 'onPress' | 'children'> &
  ItemFooterProps & {
    /** "bigImage", "threeImage" or "rightImage". Any other value shows the image on the left. */
    displayMode?: string;
    title: string;
    titleColor?: string;
    /** If undefined, an empty area replaces the image. */
    imageUris?: readonly string[];
    /** Smaller versions of the same images, shown while they load. */
    imageThumbnailUrls?: readonly string[];
    /** Replaces the default badge on a big image. */
    badge?: ReactNode;
    /**
     * Takes precedence over the video's duration, even if the count is 0 and no label is shown.
     */
    showImageCountBadge?: boolean;
    totalImageCount?: number;
    /**
     * Any object here, even one without a duration, produces the default video label.
     */
    video?: { duration?: number | null } | null;
    /** Shows a video icon on an image beside the title, unless the image already has another badge. */
    hasVideo?: boolean;
    showFooter?: boolean;
    onPress: (target: Target) => void;
    /** Analytics category of the card's taps. Without it, they are not tracked. */
    gaCategory?: string;
  };

/** An article in an issue or a photo story. Its colors are the same in dark mode. */
export const ArticleListCard = memo(function ArticleListCard({
  displayMode = 'rightImage',
  title,
  titleColor,
  imageUris,
  imageThumbnailUrls,
  badge,
  showImageCountBadge = false,
  totalImageCount = 0,
  video,
  hasVideo = false,
  showFooter,
  isSponsored,
  isFeatured,
  publishTime,
  mainCategory,
  tags,
  onPress,
  gaCategory,
  ...pressableProps
}: Props) {
  // Both side positions share one layout; the styles below compare displayMode again to choose the
  // side. "leftImage" has no entry in the table and gets here through the fallback.
  const layout = layouts[displayMode] ?? 'side';
  // Returns a handler for one part of the card. The caller's onPress runs before the event is
  // sent, so if it throws, nothing is tracked.
  const createPressHandler = (target: Target) => () => {
    onPress(target);
    if (gaCategory) Tracker.trackEvent(gaCategory, tapActions[layout][target]);
  };
  // Draws the image at the given index with a badge on top. The index also serves as the React
  // key, which the row of three images needs.
  const renderImage = (imageBadge: ReactNode, at = 0) => {
    const size = layout === 'big' ? 'large' : 'small';
    // The placeholder has the size of the image, so the text doesn't move, and it has no press
    // handler of its own. An empty array doesn't end up here: it gives a thumbnail without a uri.
    if (!imageUris) return <View style={styles[size]}>{imageBadge}</View>;
    return (
      <CardThumbnail
        key={at}
        size={size}
        uri={imageUris[at]}
        thumbnailUrl={imageThumbnailUrls?.[at]}
        onPress={createPressHandler(ListItemPressType.Image)}
      >
        {imageBadge}
      </CardThumbnail>
    );
  };
  // Shows the number of images or the length of the video, never both. A count of 0 gives false,
  // which renders nothing and lets the side layout fall back to the plain video icon if hasVideo
  // is set.
  const defaultBadge = showImageCountBadge
    ? totalImageCount > 0 && <ImageCountLabel count={totalImageCount} />
    : video && <VideoDurationLabel duration={video.duration} />;
  const heading = (
    <LinkText
      {...cardTitleProps}
      allowFontScaling={false}
      numberOfLines={3}
      style={[styles.title, titleColor !== undefined && { color: titleColor }]}
    >
      {title}
    </LinkText>
  );
  const footer = showFooter && (
    <ListItemFooter {...{ isSponsored, isFeatured, publishTime, mainCategory, tags }} />
  );
  // The caller's pressable props come before onPress, so they can't replace the tracked handler.
  // In the three-image layout, the footer's container is rendered even without a footer, which
  // keeps its top margin as space below the images.
  return (
    <Pressable
      accessible={false}
      {...pressableProps}
      onPress={createPressHandler(ListItemPressType.Text)}
    >
      {layout === 'side' ? (
        <View style={[styles.side, displayMode !== 'rightImage' && styles.reversed]}>
          <View style={styles.column}>
            {heading}
            {footer}
          </View>
          {renderImage(defaultBadge || (hasVideo && <VideoDurationLabel />))}
        </View>
      ) : (
        <>
          <View style={styles.heading}>{heading}</View>
          {layout === 'big' ? (
            renderImage(badge ?? defaultBadge)
          ) : (
            <View style={styles.three}>
              {imageUris?.slice(0, 3).map((_, at) => renderImage(at === 2 && defaultBadge, at))}
            </View>
          )}
          {(footer || layout === 'three') && <View style={styles.footer}>{footer}</View>}
        </>
      )}
    </Pressable>
  );
});

type Layout = 'big' | 'three' | 'side';

const layouts: Readonly<Record<string, Layout>> = { bigImage: 'big', threeImage: 'three' };

/**
 * The side layout reports the same actions whether the image is on the left or on the right. The
 * type requires an entry for each layout and target, so a new layout won't compile until its
 * actions are added here.
 */
const tapActions: Readonly<Record<Layout, Record<Target, string>>> = {
  big: {
    Image: EVT_ACTION.Tap_Article_Big_Image,
    Text: EVT_ACTION.Tap_Article_Big_Image_Text,
  },
  three: {
    Image: EVT_ACTION.Tap_Article_Three_Images_Image,
    Text: EVT_ACTION.Tap_Article_Three_Images_Text,
  },
  side: {
    Image: EVT_ACTION.Tap_Article_Left_Image_Image,
    Text: EVT_ACTION.Tap_Article_Left_Image_Text,
  },
};

/**
 * The number and the translated unit are joined without a space, as in "12图".
 */
function ImageCountLabel({ count }: { count: number }) {
  const t = useTranslate();
  return <IconLabel icon={Images.icoGalleryIndicator} width={18} text={count + t('photoBadge')} />;
}

/**
 * A duration of 125 gives "02:05". If it is missing, null, 0 or negative, the text is empty and
 * just the icon remains.
 */
const VideoDurationLabel = ({ duration }: { duration?: number | null }) => (
  <IconLabel
    icon={Images.icoVideoIndicator}
    width={12}
    text={duration && duration > 0 ? secondToDuration(duration) : ''}
  />
);

/**
 * Sits in the lower right corner of its parent, over the image. An empty text is skipped, so the
 * gap beside the icon disappears as well.
 */
const IconLabel = ({ icon, width, text }: { icon: BundledImage; width: number; text: string }) => (
  <View style={styles.iconLabel}>
    <Image source={icon} style={{ width, height: 12 }} />
    {!!text && (
      <Text allowFontScaling={false} style={CommonStyles.display09ThumbIndicator}>
        {text}
      </Text>
    )}
  </View>
);

const { screenWidth, ratioHeight16To9, listItem } = Metrics;
const { smallImageWidth, smallImageHeight, badgePadding } = listItem;

/**
 * The column beside the image takes what the screen leaves: 36 covers the two outer margins of 12
 * and a gap of 12. On a screen 390 wide with an image of 120, the column is 234 wide. If the
 * margin of the side style changes, this number must change too.
 */
const styles = StyleSheet.create({
  title: {
    ...CommonStyles.h3,
    fontSize: listItem.titleFontSize,
    lineHeight: listItem.titleLineHeight,
  },
  heading: { marginHorizontal: 12, marginBottom: 12 },
  large: { width: screenWidth, height: ratioHeight16To9, backgroundColor: Colors.bgGrey },
  small: { width: smallImageWidth, height: smallImageHeight, backgroundColor: Colors.bgGrey },
  three: { flexDirection: 'row', justifyContent: 'space-between' },
  footer: { marginHorizontal: 12, marginTop: 10 },
  side: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 12 },
  reversed: { flexDirection: 'row-reverse' },
  column: {
    width: screenWidth - 36 - smallImageWidth,
    height: smallImageHeight,
    justifyContent: 'space-between',
  },
  iconLabel: {
    position: 'absolute',
    right: badgePadding,
    bottom: badgePadding,
    height: 22,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    borderRadius: 2,
    backgroundColor: Colors.black40,
  },
});
