/*
 * Chooses between three views of a live event. Guests get a poster with the login message,
 * signed-in users get a poster with the caption while there is no broadcast, and otherwise the
 * player is shown. The login check comes first, so the block's type doesn't matter for guests.
 * Both posters share one component, which grows with its text.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { systemFont } from '@/Platform/Display/font';
import { VideoPlayer, VideoSourceTypes } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import type { LiveEvent } from './LiveEvent';

type Props = {
  liveEvent: LiveEvent;
  isLoggedIn: boolean;
  /** Whether the screen is focused. Otherwise, the video doesn't play. */
  isFocused: boolean;
  onPressLogin: () => void;
};

/** The video of the broadcast. Shows an image to guests, and to all users before the broadcast starts. */
export function LiveEventVideo({ liveEvent, isLoggedIn, isFocused, onPressLogin }: Props) {
  const t = useTranslate();
  const { liveEventId, block, title, loginMessage } = liveEvent;
  if (!isLoggedIn) {
    // `||` also skips an empty path, which is what the parser stores for a missing one, and so
    // falls back to the video's thumbnail. The login button needs a block; without one, guests see
    // just the poster and the message.
    return (
      <Poster uri={block?.image?.path || block?.video?.thumbnail} text={loginMessage}>
        {block && (
          <Button
            label={t('liveEventLogin')}
            style={styles.button}
            activeOpacity={0.8}
            onPress={onPressLogin}
          >
            <Text allowFontScaling={false} style={styles.buttonText}>
              {t('liveEventLogin')}
            </Text>
          </Button>
        )}
      </Poster>
    );
  }
  // An event without a block takes this branch too, as its type is undefined. The poster then has
  // neither image nor caption and is left with its placeholder.
  if (block?.type !== VideoSourceTypes.ZABROVIDEO) {
    return <Poster uri={block?.image?.path} text={block?.caption} />;
  }
  // The check above has ruled out a null block, but the block's video can still be null.
  const videoId = block.video?.videoId ?? '';
  return (
    <View style={styles.box}>
      <VideoPlayer
        type={block.type}
        videoId={videoId}
        title={title}
        showThumbnail={false}
        canPlay={isFocused}
        customParams={{ video_id: videoId, event_id: liveEventId, is_live: true }}
      />
    </View>
  );
}

type PosterProps = { uri?: string; text?: string; children?: React.ReactNode };

/**
 * The order of the children is the order of drawing: the image at the back, then the shade, the
 * text and the button. The shade darkens the image to make the white text readable, so it is left
 * out when there is no text. The default value covers events without a block, whose caption is
 * undefined.
 */
const Poster = ({ uri, text = '', children }: PosterProps) => (
  <View style={[styles.box, styles.poster]}>
    <RemoteImage
      source={{ uri }}
      defaultSource={Images.thumbPlaceHolder_l}
      style={StyleSheet.absoluteFill}
    />
    {text !== '' && (
      <>
        <View style={styles.shade} />
        <Text allowFontScaling={false} style={styles.text}>
          {text}
        </Text>
      </>
    )}
    {children}
  </View>
);

/**
 * `poster` follows `box` in the style array, so its automatic height wins over a fixed one. The
 * minimum height keeps the 16:9 shape for short texts.
 */
const styles = StyleSheet.create({
  box: { ...ApplicationStyles.image.fullWidth16To9, elevation: 4 },
  // A long text needs more height on narrow screens.
  poster: {
    height: 'auto',
    minHeight: Metrics.ratioHeight16To9,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingVertical: 16,
  },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: Colors.black40 },
  text: {
    ...systemFont,
    marginHorizontal: 56,
    textAlign: 'center',
    fontSize: 16,
    lineHeight: 24,
    color: 'white',
  },
  button: {
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 5,
    backgroundColor: Colors.blue500,
  },
  buttonText: { ...systemFont, fontSize: 16, lineHeight: 24, color: 'white' },
});
