import { type ComponentRef, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { PagerView } from '@/Platform/pagerView';
import type * as others from './Pager';
import { type PagerProps, usePages } from './usePages';

/** Android's own pager swipes better than a scroll view with pages. */
export function Pager({ renderPage, scrollEnabled, ref, ...props }: PagerProps) {
  const { selected, drawn, order, pages, select } = usePages(props);
  const pager = useRef<ComponentRef<typeof PagerView>>(null);
  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      if (animated) pager.current?.setPage(page);
      else pager.current?.setPageWithoutAnimation(page);
    },
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: other pages are reached by swiping
  useLayoutEffect(() => {
    pager.current?.setPageWithoutAnimation(selected);
  }, [order]);
  return (
    <PagerView
      ref={pager}
      style={styles.pager}
      initialPage={props.initialPage}
      scrollEnabled={scrollEnabled}
      onPageSelected={({ nativeEvent }) => select(nativeEvent.position)}
    >
      {pages.map(({ key, page, isDrawn }) => (
        <View key={key} collapsable={false} aria-hidden={page !== selected}>
          {isDrawn && renderPage(page, drawn)}
        </View>
      ))}
    </PagerView>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1 } });

({ Pager }) satisfies typeof others;
