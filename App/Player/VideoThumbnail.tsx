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

/** The length of what has no end. */
export const LIVE = -1;

type Props = {
  thumbnail?: string | null;
  /** In seconds, or `LIVE`. */
  duration?: number | null;
  /** What the video is called. */
  title?: string;
  onPressThumbnail?: () => void;
};

/** The still of a video across the screen. A tap plays it. */
export function VideoThumbnail({ thumbnail, duration, title = '', onPressThumbnail }: Props) {
  const t = useTranslate();
  const { theme, style } = useTheme(styles);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('playVideo')} ${title}`.trim()}
      onPress={onPressThumbnail}
      style={style.still}
    >
      <RemoteImage
        source={{ uri: thumbnail }}
        defaultSource={Images.thumbPlaceHolder_l}
        resizeMode="contain"
        style={style.picture}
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

const badge = {
  position: 'absolute',
  height: 22,
  justifyContent: 'center',
  paddingHorizontal: 6,
} as const;

const styles = StyleFactory.createStyle(({ colors }) => ({
  still: {
    width: Metrics.screenWidth,
    height: Metrics.ratioHeight16To9,
    overflow: 'hidden',
    backgroundColor: colors.imageBackground,
  },
  // The frame has whole points. Fitted into them, the picture would leave a line free at both sides.
  picture: { width: '100%', height: '100%', minHeight: (9 * Metrics.screenWidth) / 16 },
  live: { ...badge, right: 0, bottom: 0, backgroundColor: 'rgba(255,0,0,0.4)' },
  duration: { ...badge, right: 8, bottom: 8, borderRadius: 2, backgroundColor: 'rgba(0,0,0,0.4)' },
}));
