/*
 * Shows a caption at the lower edge of its parent, with part of the panel below that edge if the
 * caption is long. Dragging changes nothing but the animated `top` offset, which runs from 0 down
 * to a negative limit. The limit depends on the height that `onLayout` reports to `usePanelDrag`,
 * so a longer caption can be pulled up further.
 */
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
import { FadeView } from './FadeView';
import { PageCounter } from './PageCounter';
import type { Caption, PanelOptions } from './ViewerPage';

type Props = { caption: Caption; panel: PanelOptions; isVisible: boolean };

/** A caption on a panel that the user can drag up over the image and down again. */
export function CaptionPanel({ caption: { position, title, text = '' }, panel, isVisible }: Props) {
  const t = useTranslate();
  const pageNumber = position?.number ?? '';
  const { authors = [] } = panel;
  const { top, setHeight, panHandlers } = usePanelDrag(panel.collapsedHeight);
  // The container starts at the bottom edge of its parent, and the negative margin lifts it by the
  // collapsed height. At offset 0, a panel of 300 with a collapsed height of 120 therefore has 180
  // below the edge.
  return (
    <FadeView
      isVisible={isVisible}
      duration={300}
      style={[styles.container, { marginTop: -panel.collapsedHeight }]}
    >
      <Animated.View
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[styles.panel, { minHeight: panel.collapsedHeight, top }]}
      >
        <View {...panHandlers} style={[styles.content, !panel.shrinksToText && styles.fullHeight]}>
          {position && <PageCounter position={position} />}
          {!!title && (
            <Text
              allowFontScaling={false}
              style={styles.title}
              {...testProps(`gallery-imageTitle${pageNumber}-text`)}
            >
              {title}
            </Text>
          )}
          {authors.length > 0 && (
            <Text
              allowFontScaling={false}
              style={styles.authors}
              {...testProps(`gallery-author${pageNumber}-text`)}
            >
              {t('author')}：{authors.join(' , ')}
            </Text>
          )}
          <PublishTimes {...panel} pageNumber={pageNumber} hasText={text !== ''} />
          <Text
            allowFontScaling={false}
            style={styles.text}
            {...testProps(`gallery-imageCaption${pageNumber}-text`)}
          >
            {text}
          </Text>
        </View>
      </Animated.View>
    </FadeView>
  );
}

type PublishTimesProps = Pick<PanelOptions, 'publishTime' | 'lastModifyTime'> & {
  pageNumber: number | string;
  /**
   * The dividing line is drawn only if there is a text below it.
   */
  hasText: boolean;
};

function PublishTimes({ publishTime, lastModifyTime, pageNumber, hasText }: PublishTimesProps) {
  const t = useTranslate();
  // The later of the two times counts as the last change. A missing time counts as 0, so without a
  // modification time the publish time is used.
  const lastChange = useTimeAgo(
    Math.max(publishTime ?? 0, lastModifyTime ?? 0),
    'dateFormatWithHour',
  );
  // This return must stay below the hooks, which have to run in every render. A modification time
  // alone shows nothing.
  if (!publishTime) return null;
  return (
    <>
      <View style={styles.times}>
        <Image source={Images.icoTime} style={styles.clock} />
        <Text
          allowFontScaling={false}
          style={CommonStyles.meta1}
          {...testProps(`gallery-publishTime${pageNumber}-text`)}
        >
          {utcToLocalDateTime(publishTime, t('dateFormatWithHour'))}
          {`     ${t('lastmodifyTime')} : ${lastChange}`}
        </Text>
      </View>
      {hasText && <View style={styles.line} />}
    </>
  );
}

/** Lets the user drag the panel up and down. The panel stays where the user releases it. */
function usePanelDrag(collapsedHeight: number) {
  // The animated value and the responder are created once, so that a new render during a drag
  // doesn't replace them. The handlers therefore expect `collapsedHeight` to stay the same.
  const [top] = useState(() => new Animated.Value(0));
  // A ref lets the responder, which is created once, read the latest height. It starts with the
  // collapsed height, so the panel can't move before its first layout.
  const heightRef = useRef(collapsedHeight);
  const [{ panHandlers }] = useState(() => {
    // These variables outlive a single gesture: `start` is the offset at which the drag began, and
    // `current` is the last offset that was set.
    let start = 0;
    let current = 0;
    return PanResponder.create({
      // Leave horizontal swipes to the pager.
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        Math.abs(dy) > Math.max(DRAG_SLOP, Math.abs(dx)),
      onPanResponderGrant: () => {
        // `dy` starts at 0 in each gesture. Without the saved offset, a second drag would make the
        // panel jump back to its collapsed position first.
        start = current;
      },
      onPanResponderMove: (_, { dy }) => {
        // With a collapsed height of 120 and a panel of 300, the offset stays between -180 and 0:
        // dragging up by 250 from 0 stops at -180, and dragging down by 40 from -20 stops at 0.
        current = Math.min(0, Math.max(collapsedHeight - heightRef.current, start + dy));
        top.setValue(current);
      },
    });
  });
  const setHeight = (height: number) => {
    heightRef.current = height;
  };
  return { top, setHeight, panHandlers };
}

/**
 * With `shrinksToText`, the content keeps its own height and sits at the bottom of the panel.
 * Otherwise `fullHeight` stretches its background over the minimum height.
 */
const styles = StyleSheet.create({
  container: { position: 'absolute', top: '100%', width: '100%' },
  panel: { justifyContent: 'flex-end' },
  fullHeight: { flexGrow: 1 },
  content: {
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
