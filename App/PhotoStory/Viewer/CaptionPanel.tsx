import { useRef, useState } from 'react';
import { Animated, Image, PanResponder, StyleSheet, Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { DRAG_SLOP } from '@/Platform/Input/zoomGestureTypes';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Fading } from './FadeView';
import { PageCounter } from './PageCounter';
import type { Panel, Words } from './ViewerPage';

type Props = { words: Words; panel: Panel; isShown: boolean };

/** All that is told of a picture, on a panel that a finger draws up over it and down again. */
export function CaptionPanel({ words: { place, title, text = '' }, panel, isShown }: Props) {
  const t = useTranslate();
  const at = place?.number ?? '';
  const { authors = [] } = panel;
  const { drawn, measure, handlers } = useDrawing(panel.height);
  return (
    <Fading isShown={isShown} duration={300} style={[styles.place, { marginTop: -panel.height }]}>
      <Animated.View
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => measure(nativeEvent.layout.height)}
        style={[styles.panel, { minHeight: panel.height, top: drawn }]}
      >
        <View {...handlers} style={[styles.band, !panel.isAsHighAsText && styles.whole]}>
          {place && <PageCounter place={place} />}
          {!!title && (
            <Text
              allowFontScaling={false}
              style={styles.title}
              {...testProps(`gallery-imageTitle${at}-text`)}
            >
              {title}
            </Text>
          )}
          {authors.length > 0 && (
            <Text
              allowFontScaling={false}
              style={styles.authors}
              {...testProps(`gallery-author${at}-text`)}
            >
              {t('author')}：{authors.join(' , ')}
            </Text>
          )}
          <Times {...panel} at={at} hasText={text !== ''} />
          <Text
            allowFontScaling={false}
            style={styles.text}
            {...testProps(`gallery-imageCaption${at}-text`)}
          >
            {text}
          </Text>
        </View>
      </Animated.View>
    </Fading>
  );
}

type TimesProps = Pick<Panel, 'publishTime' | 'lastModifyTime'> & {
  at: number | string;
  hasText: boolean;
};

function Times({ publishTime, lastModifyTime, at, hasText }: TimesProps) {
  const t = useTranslate();
  const changed = useTimeAgo(Math.max(publishTime ?? 0, lastModifyTime ?? 0), 'dateFormatWithHour');
  if (!publishTime) return null;
  return (
    <>
      <View style={styles.times}>
        <Image source={Images.icoTime} style={styles.clock} />
        <Text
          allowFontScaling={false}
          style={CommonStyles.meta1}
          {...testProps(`gallery-publishTime${at}-text`)}
        >
          {utcToLocalDateTime(publishTime, t('dateFormatWithHour'))}
          {`     ${t('lastmodifyTime')} : ${changed}`}
        </Text>
      </View>
      {hasText && <View style={styles.line} />}
    </>
  );
}

/** The panel follows the finger until all of it is seen, or no more than at first, and stays there. */
function useDrawing(seen: number) {
  const [drawn] = useState(() => new Animated.Value(0));
  const height = useRef(seen);
  const [{ panHandlers }] = useState(() => {
    let start = 0;
    let now = 0;
    return PanResponder.create({
      // A finger that goes aside turns the page.
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        Math.abs(dy) > Math.max(DRAG_SLOP, Math.abs(dx)),
      onPanResponderGrant: () => {
        start = now;
      },
      onPanResponderMove: (_, { dy }) => {
        now = Math.min(0, Math.max(seen - height.current, start + dy));
        drawn.setValue(now);
      },
    });
  });
  const measure = (measured: number) => {
    height.current = measured;
  };
  return { drawn, measure, handlers: panHandlers };
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: '100%', width: '100%' },
  panel: { justifyContent: 'flex-end' },
  whole: { flexGrow: 1 },
  band: {
    justifyContent: 'flex-end',
    paddingHorizontal: 15,
    paddingTop: 15,
    backgroundColor: Colors.photoStoryTextBG,
  },
  title: { ...CommonStyles.h1Invert, marginTop: 15 },
  authors: { ...CommonStyles.meta1, marginTop: 8 },
  times: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 8, marginBottom: 20 },
  clock: { width: 16, height: 16 },
  line: { height: 1, backgroundColor: Colors.steel1 },
  text: { ...CommonStyles.p1Invert, marginVertical: 15 },
});
