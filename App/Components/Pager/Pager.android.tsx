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
import { PagerLockContext } from './PagerLockContext';
import { type PagerProps, usePagerState } from './usePagerState';

/** Uses Android's native pager, which handles swipes better than a scroll view. */
export function Pager({ renderPage, scrollEnabled = true, onMove, ref, ...props }: PagerProps) {
  const { selected, renderedPage, shifts, pages, selectPage } = usePagerState(props);
  const pager = useRef<ComponentRef<typeof PagerView>>(null);
  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      if (page === selected) return;
      if (animated) pager.current?.setPage(page);
      else pager.current?.setPageWithoutAnimation(page);
    },
  }));
  const setLocked = useCallback(
    // Lock the native view directly. A new `scrollEnabled` prop would only take effect after the swipe has started.
    (isLocked: boolean) => pager.current?.setScrollEnabled(scrollEnabled && !isLocked),
    [scrollEnabled],
  );
  return (
    <LockablePager
      // Remounts the pager when `shifts` changes, because the native pager can't select a page that was just added.
      key={shifts}
      ref={pager}
      style={styles.pager}
      initialPage={selected}
      scrollEnabled={scrollEnabled}
      onPageSelected={({ nativeEvent }) => selectPage(nativeEvent.position)}
      onMove={onMove}
    >
      {pages.map(({ key, page, isRendered }) => (
        <View key={key} collapsable={false} aria-hidden={page !== selected}>
          <PagerLockContext value={setLocked}>
            {isRendered && renderPage(page, renderedPage)}
          </PagerLockContext>
        </View>
      ))}
    </LockablePager>
  );
}

/** Android's native pager. If `scrollEnabled` changes to false during a swipe, the swipe still continues to its end. */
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
