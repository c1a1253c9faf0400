/*
 * Fills the screen with a pager or a grid of thumbnails and lays the top bar and an ad over it.
 * `useViewing` supplies the position, the grid state and the ad, and it gets page changes from the
 * pager and picks from the grid. What gestures on a page change is kept here: whether the words
 * are shown and whether an enlarged picture holds the pager still. Without pages, a loading or
 * error view takes the place of both.
 */
import { useDeferredValue, useRef, useState } from 'react';
import { Image, StatusBar, StyleSheet, View } from 'react-native';
import { Spinner } from '@/Components/Loading/Spinner';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePages';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { testProps } from '@/Components/testProps';
import { usePressThrottle } from '@/Components/usePressThrottle';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { GestureRoot } from '@/Platform/Input/GestureRoot';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemeContext } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';
import { Fading } from './FadeView';
import { OverlayAd } from './OverlayAd';
import { PageView } from './PageView';
import { Grid } from './ThumbnailGrid';
import { TopBar, topInset } from './TopBar';
import { useViewing } from './useViewerState';
import { useFrame } from './useViewportSize';
import type { ViewerProps } from './viewerProps';

/**
 * Pictures and films on the whole screen, one a page or all as thumbnails:
 *
 *   <Viewer pages={pages} startPage={2} title="海岸" onClose={back} />
 */
export function Viewer(props: ViewerProps) {
  const { pages, overlayAd, request = noRequest, onStep, onClose, children } = props;
  // False while another screen has the focus. This one then no longer hides the status bar, and
  // its current page no longer counts as seen.
  const isScreenSeen = useIsScreenFocused();
  // `view` belongs on the element around the pages. The pager waits until `frame` has a value; the
  // grid does not need it.
  const { frame, view } = useFrame();
  // The picture that was tapped comes first, what stands around it when there is time.
  const isThere = useDeferredValue(true, false);
  // The pager is unmounted while the grid is open and starts at `first` when it mounts again. `ad`
  // is null when no ad should show; any other value is the key of `OverlayAd`, so a new value
  // mounts a fresh ad.
  const { keys, first, current, isInGrid, ad, closeAd, turnTo, toggleGrid, pick } =
    useViewing(props);
  const throttlePress = usePressThrottle();
  // Shared by the pages and the bar, so that one tap shows or hides the words on both.
  const [areWordsShown, setWordsShown] = useState(true);
  /** An enlarged picture moves under the finger, and the pages do not. */
  const [isHeld, setHeld] = useState(false);

  // Null while the grid or the loading view is shown, hence the `?.` in calls.
  const pager = useRef<PagerHandle>(null);

  // The pager also renders neighbors of the selected page, so `at` and `selected` can differ.
  // `onTurn` is relative to `at`: on page 3, 1 leads to page 4 and -1 to page 2.
  const renderPage = (at: number, selected: number) => {
    // Undefined for an index outside `pages`, in which case nothing is rendered.
    const page = pages[at];
    const isCurrent = at === selected;
    return (
      page &&
      frame && (
        <PageView
          page={page}
          frame={frame}
          isCurrent={isCurrent}
          isSeen={isCurrent && isScreenSeen}
          areWordsShown={areWordsShown}
          adFacts={props.adFacts}
          onHold={setHeld}
          onTap={() => setWordsShown(!areWordsShown)}
          onTurn={(pages) => pager.current?.goTo(at + pages)}
          onPinchedSmall={onClose}
          onBackToListing={props.onBackToListing}
        />
      )
    );
  };

  // The overlay comes after the pages so that it is drawn on top. An empty `pages` wins over an
  // open grid. `children` or `Foot` stands below the pages and outside the dark theme.
  return (
    <View style={styles.screen}>
      {isScreenSeen && <StatusBar hidden />}
      <ThemeContext value={appearanceThemes.dark}>
        <GestureRoot style={styles.pages}>
          <View {...view} {...testProps('gallery-pages')} style={styles.pages}>
            {pages.length === 0 ? (
              <LoadingOrError {...request}>
                <Spinner size="large" color={Colors.white} style={styles.pages} />
              </LoadingOrError>
            ) : isInGrid ? (
              <Grid pages={pages} onPick={pick} />
            ) : (
              frame && (
                <Pager
                  ref={pager}
                  count={pages.length}
                  getPageKey={(at) => keys[at] ?? ''}
                  initialPage={first}
                  offscreenPageLimit={isThere ? 1 : 0}
                  scrollEnabled={!isHeld}
                  canDragWithMouse
                  renderPage={renderPage}
                  onChange={(page, from) => {
                    // With related articles at index 9, a swipe from page 8 calls `turnTo(9, 8)`
                    // first and then brings the words back if they were hidden.
                    turnTo(page, from);
                    // No tap there would bring the close button back.
                    if (pages[page]?.kind === 'related') setWordsShown(true);
                  }}
                />
              )
            )}
            <Fading isShown={areWordsShown} duration={500} staysPressable style={styles.top}>
              <View style={styles.notch} />
              <TopBar
                title={props.title}
                shared={props.shared}
                isInGrid={isInGrid}
                hasOnlyClose={!isInGrid && pages[current]?.kind === 'related'}
                onToggleGrid={toggleGrid}
                onShare={() => onStep?.('share', current)}
                onClose={() =>
                  throttlePress(() => {
                    // Both calls share one throttled press, so a dropped press neither closes the
                    // viewer nor reports a step.
                    onClose();
                    onStep?.('close', current);
                  })
                }
              />
              {isThere && overlayAd && ad !== null && (
                <View collapsable={false} style={!areWordsShown && styles.faded}>
                  <OverlayAd key={ad} slot={overlayAd} onClose={closeAd} />
                </View>
              )}
            </Fading>
          </View>
        </GestureRoot>
      </ThemeContext>
      {children ?? <Foot />}
    </View>
  );
}

/**
 * Appears when `children` is null or undefined. A caller that passes false gets no foot, because
 * `??` keeps that value.
 */
const Foot = () => (
  <>
    {/* Without a height of its own: the toasts stand over the lower edge of the pictures. */}
    <View>
      <ToastContainer hidesOfflineToast />
    </View>
    <Image source={Images.galleryBottomMargin} style={styles.foot} />
  </>
);

/**
 * Kept outside the component so that each render passes the same values when the caller gives no
 * `request`.
 */
const noRequest = { problem: null, onRetry() {} };

/**
 * `top` is absolute, so the bar takes no height from the pages. `notch` has the color of the
 * screen and pushes the bar below the inset; its height is 0 where `topInset` is 0.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.photoStoryBG },
  pages: { flex: 1 },
  top: { position: 'absolute', top: 0, width: '100%' },
  // What can't be seen takes no taps.
  faded: { pointerEvents: 'none' },
  notch: { height: topInset, backgroundColor: Colors.photoStoryBG },
  foot: { width: '100%', height: Metrics.bottomSafeAreaPadding },
});
