/*
 * Puts together the full-screen viewer and connects its parts. `useViewerState` supplies the
 * current page, the grid and the state of the ad, while the component itself holds the visibility
 * of the controls and the paging lock. Pages and top bar report back through callbacks that change
 * this state or call the owner's handlers. Rendering happens in stages: the pager waits for the
 * measured viewport, the top bar for the first paint, and the neighbouring pages and the ad for a
 * deferred render after that.
 */
import { useDeferredValue, useRef, useState } from 'react';
import { Image, StatusBar, StyleSheet, View } from 'react-native';
import { Spinner } from '@/Components/Loading/Spinner';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePagerState';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { testProps } from '@/Components/testProps';
import { usePressThrottle } from '@/Components/usePressThrottle';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useIsComponentPainted } from '@/Platform/BrowserOnly/useIsComponentPainted';
import { GestureRoot } from '@/Platform/Input/GestureRoot';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemeContext } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';
import { FadeView } from './FadeView';
import { OverlayAd } from './OverlayAd';
import { PageView } from './PageView';
import { ThumbnailGrid } from './ThumbnailGrid';
import { TopBar, topInset } from './TopBar';
import { useViewerState } from './useViewerState';
import { useViewportSize } from './useViewportSize';
import type { ViewerProps } from './viewerProps';

/**
 * Shows images and videos full screen, as pages or as a grid of thumbnails:
 *
 *   <MediaViewer pages={pages} initialPage={2} title="海岸" onClose={back} />
 */
export function MediaViewer(props: ViewerProps) {
  // `request` matters only while there are no pages. Passing `children` replaces the bottom margin
  // and the toast container in it.
  const { pages, overlayAd, request = noRequest, onEvent, onClose, children } = props;
  const isScreenFocused = useIsScreenFocused();
  // Without a viewport, neither the pager nor a page is rendered. `viewportProps` belong to the
  // surrounding view, which is there in every state, so measuring doesn't depend on the pages.
  const { viewport, viewportProps } = useViewportSize();
  // Render the tapped image first. The controls, the neighbouring pages and the ad follow.
  const isPainted = useIsComponentPainted();
  // The deferred value follows `isPainted` in a later render with lower priority. It then raises
  // the number of offscreen pages from 0 to 1 and lets the ad appear.
  const shouldRenderRest = useDeferredValue(isPainted, false);
  const {
    pageKeys,
    initialPage,
    currentPage,
    isGridOpen,
    adKey,
    closeAd,
    changePage,
    toggleGrid,
    selectThumbnail,
  } = useViewerState(props);
  const throttlePress = usePressThrottle();
  // The captions, the top bar and the ad all follow this value, so one tap on a page shows or
  // hides them together.
  const [areControlsVisible, setControlsVisible] = useState(true);
  /** True while swipes move a zoomed image instead of changing the page. */
  const [isPagingLocked, setPagingLocked] = useState(false);

  // Lets a page move the pager that contains it, for example when an arrow beside an ad is
  // pressed.
  const pagerRef = useRef<PagerHandle>(null);

  // `index` is the page to render and `selected` the one the pager shows. Neighbouring pages are
  // rendered too, so `isCurrent` tells them apart. `isFocused` also becomes false when another
  // screen covers the viewer, although the page is still the current one.
  const renderPage = (index: number, selected: number) => {
    const page = pages[index];
    const isCurrent = index === selected;
    return (
      page &&
      viewport && (
        <PageView
          page={page}
          viewport={viewport}
          isCurrent={isCurrent}
          isFocused={isCurrent && isScreenFocused}
          isCaptionVisible={areControlsVisible}
          adTargeting={props.adTargeting}
          onPagingLockChange={setPagingLocked}
          onTap={() => setControlsVisible(!areControlsVisible)}
          onMovePage={(offset) => pagerRef.current?.goTo(index + offset)}
          onPinchClose={onClose}
          onBackToListing={props.onBackToListing}
        />
      )
    );
  };

  // The grid takes the place of the pager instead of covering it. Closing the grid therefore
  // mounts a new pager, which begins at `initialPage`.
  return (
    <View style={styles.screen}>
      {isScreenFocused && <StatusBar hidden />}
      <ThemeContext value={appearanceThemes.dark}>
        <GestureRoot style={styles.pages}>
          <View {...viewportProps} {...testProps('gallery-pages')} style={styles.pages}>
            {pages.length === 0 ? (
              <LoadingOrError {...request}>
                <Spinner size="large" color={Colors.white} style={styles.pages} />
              </LoadingOrError>
            ) : isGridOpen ? (
              <ThumbnailGrid pages={pages} onSelect={selectThumbnail} />
            ) : (
              viewport && (
                <Pager
                  ref={pagerRef}
                  count={pages.length}
                  getPageKey={(index) => pageKeys[index] ?? ''}
                  initialPage={initialPage}
                  offscreenPageLimit={shouldRenderRest ? 1 : 0}
                  scrollEnabled={!isPagingLocked}
                  canDragWithMouse
                  renderPage={renderPage}
                  onChange={(page, from) => {
                    // The pager has already moved at this point. This call passes the change on to
                    // `useViewerState`, whose `currentPage` is used by the top bar and the events.
                    changePage(page, from);
                    // Taps don't toggle the controls on the page with related articles, so always show them there.
                    if (pages[page]?.kind === 'related') setControlsVisible(true);
                  }}
                />
              )
            )}
            {isPainted && (
              <FadeView
                isVisible={areControlsVisible}
                duration={500}
                staysPressable
                style={styles.overlay}
              >
                <View style={styles.notch} />
                <TopBar
                  title={props.title}
                  shareInfo={props.shareInfo}
                  isGridOpen={isGridOpen}
                  hasOnlyCloseButton={!isGridOpen && pages[currentPage]?.kind === 'related'}
                  onToggleGrid={toggleGrid}
                  onShare={() => onEvent?.('share', currentPage)}
                  onClose={() =>
                    throttlePress(() => {
                      // Both calls are inside the throttle, so an ignored press neither closes the
                      // viewer nor sends an event. Closing by pinch calls `onClose` directly,
                      // without the throttle and the event.
                      onClose();
                      onEvent?.('close', currentPage);
                    })
                  }
                />
                {shouldRenderRest && overlayAd && adKey !== null && (
                  <View collapsable={false} style={!areControlsVisible && styles.hiddenAd}>
                    <OverlayAd key={adKey} slot={overlayAd} onClose={closeAd} />
                  </View>
                )}
              </FadeView>
            )}
          </View>
        </GestureRoot>
      </ThemeContext>
      {children ?? <BottomMargin />}
    </View>
  );
}

/**
 * Comes after the pages in the column, so the pages end above the image instead of running behind
 * it.
 */
const BottomMargin = () => (
  <>
    {/* Has no height, so that toasts cover the lower edge of the pages. */}
    <View>
      <ToastContainer hidesOfflineToast />
    </View>
    <Image source={Images.galleryBottomMargin} style={styles.bottomMargin} />
  </>
);

/**
 * Used when the owner passes no request: there is no problem to show, and a retry does nothing.
 */
const noRequest = { problem: null, onRetry() {} };

/**
 * The overlay is positioned absolutely, so hiding the controls doesn't change the size of the
 * viewport. `staysPressable` keeps the faded top bar pressable, which is why the ad needs a style
 * of its own to ignore touches.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.photoStoryBG },
  pages: { flex: 1 },
  overlay: { position: 'absolute', top: 0, width: '100%' },
  // Prevents taps from opening the invisible ad.
  hiddenAd: { pointerEvents: 'none' },
  notch: { height: topInset, backgroundColor: Colors.photoStoryBG },
  bottomMargin: { width: '100%', height: Metrics.bottomSafeAreaPadding },
});
