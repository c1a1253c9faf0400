/*
 * Shows a video's image with a play icon and, if the duration is known, a badge in the opposite
 * corner. The duration selects the badge: 0, null or undefined gives none, `LIVE` gives the red
 * live label, and other values are formatted as a time. Colours come from the current theme, while
 * the size follows the screen width.
 */
import { Pressable, Text, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { secondToDuration } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { PlayBadge } from './PlayBadge';

/** The value of `duration` for live streams. */
export const LIVE = -1;

type Props = {
  thumbnail?: string | null;
  /** In seconds. `LIVE` for a live stream. */
  duration?: number | null;
  /** The title of the video, for screen readers. */
  title?: string;
  /**
   * Called on a press anywhere on the thumbnail, including the icon and the badge.
   */
  onPressThumbnail?: () => void;
};

/** A full-width thumbnail with a play icon. */
export function VideoThumbnail({ thumbnail, duration, title = '', onPressThumbnail }: Props) {
  const t = useTranslate();
  const { theme, style } = useTheme(styles);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('playVideo')} ${title}`.trim()}
      onPress={onPressThumbnail}
      style={style.container}
    >
      <RemoteImage
        source={{ uri: thumbnail }}
        defaultSource={Images.thumbPlaceHolder_l}
        resizeMode="contain"
        style={style.image}
      />
      <PlayBadge color={theme.colors.highlight} />
      {duration ? (
        <View style={duration === LIVE ? style.live : style.duration}>
          <Text allowFontScaling={false} style={CommonStyles.display09ThumbIndicator}>
            {duration === LIVE ? 'LIVE' : secondToDuration(duration)}
          </Text>
        </View>
      ) : null}
    </Pressable>
  );
}

/**
 * Shared by the two badges in the bottom right corner. `as const` keeps 'absolute' and 'center' as
 * literal types; as plain strings they wouldn't fit the style types.
 */
const badge = {
  position: 'absolute',
  height: 22,
  justifyContent: 'center',
  paddingHorizontal: 6,
} as const;

/**
 * Example for `minHeight`: a screen 375 points wide needs 210.94 points. In a container rounded
 * down to 210, the contained image would be only 373.3 points wide. With `minHeight` it keeps its
 * full width, and `overflow` cuts off the excess.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  container: {
    width: Metrics.screenWidth,
    height: Metrics.ratioHeight16To9,
    overflow: 'hidden',
    backgroundColor: colors.imageBackground,
  },
  // `minHeight` prevents gaps beside the image, as the height of the parent view is rounded.
  image: { width: '100%', height: '100%', minHeight: (9 * Metrics.screenWidth) / 16 },
  live: { ...badge, right: 0, bottom: 0, backgroundColor: 'rgba(255,0,0,0.4)' },
  duration: { ...badge, right: 8, bottom: 8, borderRadius: 2, backgroundColor: 'rgba(0,0,0,0.4)' },
}));
