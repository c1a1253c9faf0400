import { useMemo, useState } from 'react';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';
import { useStore } from '@/Store/hooks';
import { adAfterGrid, adAfterTurn, closedAd, firstAd, type PlaceForAd } from './overlayAdState';
import { mediaIdOf, type ViewerPage } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

/**
 * Where the reader is among the pages, and what has become of the ad over them. He stays there when others
 * come in before his: settings of the publisher may bring ads late.
 */
export function useViewing({
  pages,
  startPage = 0,
  onStep,
}: Pick<ViewerProps, 'pages' | 'startPage' | 'onStep'>) {
  const { getState } = useStore();
  const keys = useMemo(
    () => makeUniqueKeys(pages.map((page) => mediaIdOf(page) ?? page.kind)),
    [pages],
  );
  /** The thumbnail that was tapped last: there the pages open when the thumbnails go. */
  const [picked, setPicked] = useState<string>();
  const [turnedTo, setTurnedTo] = useState<string>();
  const [isInGrid, setInGrid] = useState(false);
  const [ad, setAd] = useState(firstAd);
  const pageOf = (key = '', otherwise: number) => {
    const page = keys.indexOf(key);
    return page < 0 ? otherwise : page;
  };
  const first = pageOf(picked, startPage);
  const current = pageOf(turnedTo, first);
  const hasPlaceForAd = !isInGrid && placeForAd(pages[current]) === 'media';

  const showGrid = (isShown: boolean) => {
    setInGrid(isShown);
    if (!isShown) setTurnedTo(undefined);
    setAd(adAfterGrid);
  };
  return {
    keys,
    first,
    current,
    isInGrid,
    /** Names the ad that is over the page; null where there is none. */
    ad: hasPlaceForAd && !ad.isClosed ? ad.ad : null,
    closeAd: () => setAd(closedAd),
    turnTo(page: number, from: number) {
      onStep?.(page > from ? 'turnOn' : 'turnBack', page);
      setTurnedTo(keys[page]);
      const settings = { ...DefaultAppConfig, ...getState().app.appConfig };
      setAd((now) => adAfterTurn(now, placeForAd(pages[page]), settings));
    },
    toggleGrid() {
      onStep?.(isInGrid ? 'leaveGrid' : 'openGrid', current);
      showGrid(!isInGrid);
    },
    pick(page: number) {
      setPicked(keys[page]);
      showGrid(false);
      onStep?.('pick', page);
    },
  };
}

function placeForAd(page: ViewerPage | undefined): PlaceForAd {
  return page?.kind === 'ad' || page?.kind === 'related' ? page.kind : 'media';
}
