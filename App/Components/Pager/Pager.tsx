import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { type PagerProps, usePages } from './usePages';

/** So far from its place a page counts as reached. Before that the reader may still turn back. */
const NEAR = 0.1;

/**
 * Pages as wide as the screen, side by side:
 *
 *   <Pager ref={pager} count={channels.length} renderPage={renderChannel} onChange={showChannel} />
 *   pager.current?.goTo(3, { animated: false });
 */
export function Pager({ renderPage, scrollEnabled, ref, ...props }: PagerProps) {
  const { selected, drawn, order, pages, select } = usePages(props);
  const [width, setWidth] = useState<number>(Metrics.screenWidth);
  // Given anew it would move the pages under the reader's finger.
  const [start] = useState({ x: selected * width, y: 0 });
  const scroller = useRef<ScrollViewInstance>(null);
  const goTo = (page: number, animated: boolean) =>
    scroller.current?.scrollTo({ x: page * width, animated });

  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      goTo(page, animated);
      if (!animated) select(page);
    },
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: other pages are reached by scrolling
  useLayoutEffect(() => {
    goTo(selected, false);
  }, [width, order]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      directionalLockEnabled
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      scrollEventThrottle={16}
      contentOffset={start}
      contentContainerStyle={styles.pages}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        // After a change of width the old place means another page, until the effect has run.
        if (layoutMeasurement.width !== width) return;
        const place = contentOffset.x / width;
        const page = Math.round(place);
        if (Math.abs(place - page) < NEAR) select(page);
      }}
    >
      {pages.map(({ key, page, isDrawn }) => (
        <View key={key} aria-hidden={page !== selected} style={[styles.page, { width }]}>
          {isDrawn && renderPage(page, drawn)}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // Else pages grow as long as their lists, and every row of them is drawn.
  pages: { height: '100%' },
  // Browsers alone know it: a strong swipe must not run past the next page.
  page: { height: '100%', scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle,
});
