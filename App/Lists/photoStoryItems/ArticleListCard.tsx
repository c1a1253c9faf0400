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
    /** "bigImage", "threeImage" or "rightImage"; with any other the picture stands on the left. */
    displayMode?: string;
    title: string;
    titleColor?: string;
    /** Without them no picture is drawn and none can be tapped. */
    imageUris?: readonly string[];
    /** Smaller versions of the same pictures, shown while these load. */
    imageThumbnailUrls?: readonly string[];
    /** In place of the other marks on a big picture. */
    badge?: ReactNode;
    showImageCountBadge?: boolean;
    totalImageCount?: number;
    video?: { duration?: number | null } | null;
    /** Marks a small picture as a video of unknown length. */
    hasVideo?: boolean;
    showFooter?: boolean;
    onPress: (target: Target) => void;
    /** The card reports taps under this category; without it none. */
    gaCategory?: string;
  };

/** An article on screens that are no news lists. It keeps its colours in the dark. */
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
  ...touch
}: Props) {
  const kind = kinds[displayMode] ?? 'side';
  const press = (target: Target) => () => {
    onPress(target);
    if (gaCategory) Tracker.trackEvent(gaCategory, actions[kind][target]);
  };
  const picture = (mark: ReactNode, at = 0) => {
    const size = kind === 'big' ? 'large' : 'small';
    if (!imageUris) return <View style={styles[size]}>{mark}</View>;
    return (
      <CardThumbnail
        key={at}
        size={size}
        uri={imageUris[at]}
        thumbnailUrl={imageThumbnailUrls?.[at]}
        onPress={press(ListItemPressType.Image)}
      >
        {mark}
      </CardThumbnail>
    );
  };
  const mark = showImageCountBadge
    ? totalImageCount > 0 && <PhotoCount count={totalImageCount} />
    : video && <VideoMark duration={video.duration} />;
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
  return (
    <Pressable accessible={false} {...touch} onPress={press(ListItemPressType.Text)}>
      {kind === 'side' ? (
        <View style={[styles.side, displayMode !== 'rightImage' && styles.reversed]}>
          <View style={styles.column}>
            {heading}
            {footer}
          </View>
          {picture(mark || (hasVideo && <VideoMark />))}
        </View>
      ) : (
        <>
          <View style={styles.heading}>{heading}</View>
          {kind === 'big' ? (
            picture(badge ?? mark)
          ) : (
            <View style={styles.three}>
              {imageUris?.slice(0, 3).map((_, at) => picture(at === 2 && mark, at))}
            </View>
          )}
          {(footer || kind === 'three') && <View style={styles.footer}>{footer}</View>}
        </>
      )}
    </Pressable>
  );
});

type Kind = 'big' | 'three' | 'side';

const kinds: Readonly<Record<string, Kind>> = { bigImage: 'big', threeImage: 'three' };

const actions: Readonly<Record<Kind, Record<Target, string>>> = {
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

function PhotoCount({ count }: { count: number }) {
  const t = useTranslate();
  return <Mark icon={Images.icoGalleryIndicator} width={18} text={count + t('photoBadge')} />;
}

const VideoMark = ({ duration }: { duration?: number | null }) => (
  <Mark
    icon={Images.icoVideoIndicator}
    width={12}
    text={duration && duration > 0 ? secondToDuration(duration) : ''}
  />
);

const Mark = ({ icon, width, text }: { icon: BundledImage; width: number; text: string }) => (
  <View style={styles.mark}>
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
  mark: {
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
