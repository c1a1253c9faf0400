import { useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { Fading } from './FadeView';
import { PageCounter } from './PageCounter';
import { topInset } from './TopBar';
import type { Words } from './ViewerPage';

const LINES = 3;
const LINE_HEIGHT = 24;
const PADDING = 12;

/** At the foot of a picture or film: three lines of its text, and all of them after a press. */
export function FoldedCaption({ words, isShown }: { words: Words; isShown: boolean }) {
  const { place, title, text = '' } = words;
  const at = place?.number ?? '';
  const [isUnfolded, setUnfolded] = useState(false);
  /** Unknown until the text has been laid out whole, which nobody sees. */
  const [lines, setLines] = useState<number>();
  return (
    <Fading
      isShown={isShown && lines !== undefined}
      duration={300}
      style={[styles.box, isUnfolded && styles.unfolded]}
    >
      <View style={styles.head}>
        {place && <PageCounter place={place} />}
        {lines !== undefined && lines > LINES && (
          <FoldButton at={at} isUnfolded={isUnfolded} onPress={() => setUnfolded(!isUnfolded)} />
        )}
      </View>
      <ScrollView scrollEnabled={isUnfolded} style={isUnfolded && styles.whole}>
        {!!title && (
          <Text
            allowFontScaling={false}
            style={styles.title}
            {...testProps(`gallery-imageTitle${at}-text`)}
          >
            {title}
          </Text>
        )}
        <Text
          allowFontScaling={false}
          numberOfLines={isUnfolded || lines === undefined ? undefined : LINES}
          onLayout={({ nativeEvent }) =>
            setLines((known) => known ?? Math.round(nativeEvent.layout.height / LINE_HEIGHT))
          }
          style={styles.text}
          {...testProps(`gallery-imageCaption${at}-text`)}
        >
          {text}
        </Text>
      </ScrollView>
    </Fading>
  );
}

type FoldButtonProps = { at: number | string; isUnfolded: boolean; onPress: () => void };

function FoldButton({ at, isUnfolded, onPress }: FoldButtonProps) {
  const t = useTranslate();
  const label = t(isUnfolded ? 'photoStoryCaption.collaspe' : 'photoStoryCaption.expand');
  return (
    <Button
      label={label}
      onPress={onPress}
      hitSlop={12}
      style={styles.button}
      {...testProps(`gallery-expandBtn${at}-btn`)}
    >
      <Text allowFontScaling={false} style={styles.buttonText}>
        {label}
      </Text>
      <Image
        source={Images.photoStoryCaption.collaspe}
        style={[styles.arrow, !isUnfolded && styles.arrowUp]}
      />
    </Button>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    padding: PADDING,
    backgroundColor: Colors.photoStoryTextBG,
  },
  // Below the top bar and the ad under it.
  unfolded: {
    top: Metrics.actionBarHeight + topInset + (100 * Metrics.screenWidth) / 320 + PADDING,
  },
  whole: { flex: 1 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: CommonStyles.h1Invert.lineHeight,
  },
  title: {
    ...CommonStyles.h1Invert,
    marginBottom: 18,
    fontSize: 18,
    color: Colors.whiteTransparent,
  },
  text: {
    ...CommonStyles.p1Invert,
    fontSize: 14,
    lineHeight: LINE_HEIGHT,
    color: Colors.whiteTransparent,
  },
  button: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  buttonText: { ...CommonStyles.h1Invert, fontSize: 14, color: Colors.white },
  arrow: { width: 16, height: 16 },
  arrowUp: { transform: [{ rotate: '180deg' }] },
});
