/*
 * Shows a caption in a box at the bottom and adds a button if the text is too long for the
 * collapsed state. The text is first laid out without a line limit while the box is hidden. The
 * height measured then gives `lineCount`, which is set once and controls the fade-in, the line
 * limit and the button. Expanding removes the limit, gives the box a fixed top edge and turns on
 * scrolling.
 */
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { FadeView } from './FadeView';
import { PageCounter } from './PageCounter';
import { topInset } from './TopBar';
import type { Caption } from './ViewerPage';

/**
 * A text with exactly this number of lines fits and gets no button.
 */
const COLLAPSED_LINES = 3;
/**
 * The text style uses this height too, and the line count depends on that: a layout height of 120
 * means 120 / 24 = 5 lines.
 */
const LINE_HEIGHT = 24;
const PADDING = 12;

/** A caption at the bottom of the viewer. It shows three lines of text until the user expands it. */
export function CollapsibleCaption({
  caption,
  isVisible,
}: {
  caption: Caption;
  isVisible: boolean;
}) {
  // The text element is rendered even if the caption has no text, because its layout event is what
  // makes the whole caption visible, including the title.
  const { position, title, text = '' } = caption;
  const pageNumber = position?.number ?? '';
  const [isExpanded, setExpanded] = useState(false);
  /** The number of lines of the whole text. The caption is invisible until this number is known. */
  const [lineCount, setLineCount] = useState<number>();
  // Only the first measurement counts. A text of seven lines is 168 high and is stored as 7. The
  // line limit then reduces its height to 72, and storing that as 3 would remove the button.
  return (
    <FadeView
      isVisible={isVisible && lineCount !== undefined}
      duration={300}
      style={[styles.box, isExpanded && styles.expanded]}
    >
      <View style={styles.head}>
        {position && <PageCounter position={position} />}
        {lineCount !== undefined && lineCount > COLLAPSED_LINES && (
          <ExpandButton
            pageNumber={pageNumber}
            isExpanded={isExpanded}
            onPress={() => setExpanded(!isExpanded)}
          />
        )}
      </View>
      <ScrollView scrollEnabled={isExpanded} style={isExpanded && styles.expandedText}>
        {!!title && (
          <Text
            allowFontScaling={false}
            style={styles.title}
            {...testProps(`gallery-imageTitle${pageNumber}-text`)}
          >
            {title}
          </Text>
        )}
        <Text
          allowFontScaling={false}
          numberOfLines={isExpanded || lineCount === undefined ? undefined : COLLAPSED_LINES}
          onLayout={({ nativeEvent }) =>
            setLineCount(
              (current) => current ?? Math.round(nativeEvent.layout.height / LINE_HEIGHT),
            )
          }
          style={styles.text}
          {...testProps(`gallery-imageCaption${pageNumber}-text`)}
        >
          {text}
        </Text>
      </ScrollView>
    </FadeView>
  );
}

/**
 * `pageNumber` is used only for the test ID.
 */
type ExpandButtonProps = { pageNumber: number | string; isExpanded: boolean; onPress: () => void };

/**
 * One image serves both states: it is shown as it is while the caption is expanded, and turned by
 * 180 degrees while it is collapsed.
 */
function ExpandButton({ pageNumber, isExpanded, onPress }: ExpandButtonProps) {
  const t = useTranslate();
  const label = t(isExpanded ? 'photoStoryCaption.collaspe' : 'photoStoryCaption.expand');
  return (
    <Button
      label={label}
      onPress={onPress}
      hitSlop={12}
      style={styles.button}
      {...testProps(`gallery-expandBtn${pageNumber}-btn`)}
    >
      <Text allowFontScaling={false} style={styles.buttonText}>
        {label}
      </Text>
      <Image
        source={Images.photoStoryCaption.collaspe}
        style={[styles.arrow, !isExpanded && styles.arrowUp]}
      />
    </Button>
  );
}

/**
 * The share of the ad grows with the screen: 100 at a width of 320, and 125 at a width of 400.
 * Together with `bottom: 0`, the top edge fixes the height of the expanded box, so `expandedText`
 * can fill the rest and scroll.
 */
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    padding: PADDING,
    backgroundColor: Colors.photoStoryTextBG,
  },
  // Leaves space for the top bar and the overlay ad.
  expanded: {
    top: Metrics.actionBarHeight + topInset + (100 * Metrics.screenWidth) / 320 + PADDING,
  },
  expandedText: { flex: 1 },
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
