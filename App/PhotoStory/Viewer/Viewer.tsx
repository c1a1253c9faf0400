import { useDeferredValue, useState } from 'react';
import { ActivityIndicator, Image, StatusBar, StyleSheet, View } from 'react-native';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { Pager } from '@/Components/Pager/Pager';
import { testProps } from '@/Components/testProps';
import { useScreen } from '@/Navigation/useNavigation';
import { GestureRoot } from '@/Platform/GestureRoot';
import { useSelector, useStore } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemeContext } from '@/Themes/ThemeContext';
import { appearanceThemes } from '@/Themes/themes';
import { Fading } from './Fading';
import { Grid } from './Grid';
import { OverlayAd } from './OverlayAd';
import { adAfterGrid, adAfterTurn, closedAd, firstAd } from './overlayAdRules';
import { PageView } from './PageView';
import { TopBar, topInset } from './TopBar';
import { useFrame } from './useFrame';
import type { ViewerPage } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

/**
 * Pictures and films on the whole screen, one a page or all as thumbnails:
 *
 *   <Viewer pages={pages} startPage={2} title="海岸" onClose={back} />
 */
export function Viewer({
  pages,
  startPage = 0,
  title,
  shared,
  overlayAd,
  adFacts,
  notice,
  onStep,
  onClose,
  onBackToListing,
  children,
}: ViewerProps) {
  const { getState } = useStore();
  const isScreenSeen = useIsScreenSeen();
  const { frame, view } = useFrame();
  // The picture that was tapped comes first, what stands around it when there is time.
  const isThere = useDeferredValue(true, false);
  /** The thumbnail that was tapped last: there the pages open when the thumbnails go. */
  const [picked, setPicked] = useState<number>();
  const [turnedTo, setTurnedTo] = useState<number>();
  const [isInGrid, setInGrid] = useState(false);
  const [areWordsShown, setWordsShown] = useState(true);
  const [isHeld, setHeld] = useState(false);
  const [ad, setAd] = useState(firstAd);

  const first = picked ?? startPage;
  const current = turnedTo ?? first;
  const isOnRelated = !isInGrid && pages[current]?.kind === 'related';

  const turnTo = (page: number, from: number) => {
    onStep?.(page > from ? 'turnOn' : 'turnBack', page);
    setTurnedTo(page);
    setHeld(false);
    const settings = { ...DefaultAppConfig, ...getState().app.appConfig };
    setAd((now) => adAfterTurn(now, placeForAd(pages[page]), settings));
  };
  const showGrid = (isShown: boolean) => {
    setInGrid(isShown);
    setHeld(false);
    setAd(adAfterGrid);
  };
  const toggleGrid = () => {
    onStep?.(isInGrid ? 'leaveGrid' : 'openGrid', current);
    if (isInGrid) setTurnedTo(undefined);
    showGrid(!isInGrid);
  };
  const pick = (page: number) => {
    setPicked(page);
    setTurnedTo(undefined);
    showGrid(false);
    onStep?.('pick', page);
  };

  const renderPage = (at: number, selected: number) => {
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
          adFacts={adFacts}
          onHold={setHeld}
          onTap={() => setWordsShown(!areWordsShown)}
          onPinchedSmall={onClose}
          onBackToListing={onBackToListing}
        />
      )
    );
  };

  return (
    <View style={styles.screen}>
      {isScreenSeen && <StatusBar hidden />}
      <ThemeContext value={appearanceThemes.dark}>
        <GestureRoot style={styles.pages}>
          <View {...view} {...testProps('gallery-pages')} style={styles.pages}>
            {pages.length === 0 ? (
              (notice ?? (
                <ActivityIndicator size="large" color={Colors.white} style={styles.pages} />
              ))
            ) : isInGrid ? (
              <Grid pages={pages} onPick={pick} />
            ) : (
              frame && (
                <Pager
                  count={pages.length}
                  initialPage={first}
                  neighbours={isThere ? 1 : 0}
                  scrollEnabled={!isHeld}
                  renderPage={renderPage}
                  onChange={turnTo}
                />
              )
            )}
            <Fading isShown={areWordsShown} duration={500} staysPressable style={styles.top}>
              <View style={styles.notch} />
              <TopBar
                title={title}
                shared={shared}
                isInGrid={isInGrid}
                hasOnlyClose={isOnRelated}
                onToggleGrid={toggleGrid}
                onShare={() => onStep?.('share', current)}
                onClose={() => {
                  onClose();
                  onStep?.('close', current);
                }}
              />
              {isThere && overlayAd && !isInGrid && !ad.isClosed && !ad.isHidden && (
                <View pointerEvents={areWordsShown ? 'box-none' : 'none'}>
                  <OverlayAd key={ad.ad} slot={overlayAd} onClose={() => setAd(closedAd)} />
                </View>
              )}
            </Fading>
          </View>
        </GestureRoot>
      </ThemeContext>
      {children ?? <Image source={Images.galleryBottomMargin} style={styles.foot} />}
    </View>
  );
}

function useIsScreenSeen() {
  const { key } = useScreen();
  return useSelector(({ navigation }) => navigation.currentRouteKey === key);
}

function placeForAd(page: ViewerPage | undefined) {
  return page?.kind === 'ad' || page?.kind === 'related' ? page.kind : 'media';
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.photoStoryBG },
  pages: { flex: 1 },
  top: { position: 'absolute', top: 0, width: '100%' },
  notch: { height: topInset, backgroundColor: Colors.photoStoryBG },
  foot: { width: '100%', height: Metrics.bottomSafeAreaPadding },
});
