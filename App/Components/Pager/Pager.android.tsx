import {
  type ComponentPropsWithRef,
  type ComponentRef,
  useCallback,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { PagerView } from '@/Platform/Display/pagerView';
import type * as others from './Pager';
import { PagerHold } from './PagerHold';
import { type PagerProps, usePages } from './usePages';

/** Android's own pager swipes better than a scroll view with pages. */
export function Pager({ renderPage, scrollEnabled = true, onMove, ref, ...props }: PagerProps) {
  const { selected, drawn, moves, pages, arrive } = usePages(props);
  const pager = useRef<ComponentRef<typeof PagerView>>(null);
  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      if (page === selected) return;
      if (animated) pager.current?.setPage(page);
      else pager.current?.setPageWithoutAnimation(page);
    },
  }));
  const hold = useCallback(
    // At once: a new property would come when the page has begun to turn.
    (isHeld: boolean) => pager.current?.setScrollEnabled(scrollEnabled && !isHeld),
    [scrollEnabled],
  );
  return (
    <LockablePager
      // Told to go to a page that has just come, it would look for it before it is there.
      key={moves}
      ref={pager}
      style={styles.pager}
      initialPage={selected}
      scrollEnabled={scrollEnabled}
      onPageSelected={({ nativeEvent }) => arrive(nativeEvent.position)}
      onMove={onMove}
    >
      {pages.map(({ key, page, isDrawn }) => (
        <View key={key} collapsable={false} aria-hidden={page !== selected}>
          <PagerHold value={hold}>{isDrawn && renderPage(page, drawn)}</PagerHold>
        </View>
      ))}
    </LockablePager>
  );
}

/** Pages that are locked while they move would stop half-way: the lock waits until they rest. */
function LockablePager({ scrollEnabled, onMove, ...props }: LockableProps) {
  const [isMoving, setIsMoving] = useState(false);
  return (
    <PagerView
      {...props}
      scrollEnabled={scrollEnabled || isMoving}
      onPageScrollStateChanged={({ nativeEvent }) => {
        const isMoving = nativeEvent.pageScrollState !== 'idle';
        setIsMoving(isMoving);
        onMove?.(isMoving);
      }}
    />
  );
}
type LockableProps = ComponentPropsWithRef<typeof PagerView> & Pick<PagerProps, 'onMove'>;

const styles = StyleSheet.create({ pager: { flex: 1 } });

({ Pager }) satisfies typeof others;
