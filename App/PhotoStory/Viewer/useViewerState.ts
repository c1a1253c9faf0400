import { useMemo, useState } from 'react';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';
import { useStore } from '@/Store/hooks';
import {
  closeAd,
  initialAdState,
  type PageType,
  reopenAd,
  updateAdOnPageChange,
} from './overlayAdState';
import { getMediaId, type ViewerPage } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

/** Manages the state of the viewer. Stores page keys instead of indexes, because ad pages can be inserted later. */
export function useViewerState({
  pages,
  initialPage: openingPage = 0,
  onEvent,
}: Pick<ViewerProps, 'pages' | 'initialPage' | 'onEvent'>) {
  const { getState } = useStore();
  const pageKeys = useMemo(
    () => makeUniqueKeys(pages.map((page) => getMediaId(page) ?? page.kind)),
    [pages],
  );
  /** The key of the page whose thumbnail was last tapped. The pager shows this page when the grid closes. */
  const [selectedKey, setSelectedKey] = useState<string>();
  /** The key of the current page. Undefined until the user changes the page. */
  const [currentKey, setCurrentKey] = useState<string>();
  const [isGridOpen, setGridOpen] = useState(false);
  const [adState, setAdState] = useState(initialAdState);
  const findPage = (key = '', fallback: number) => {
    const page = pageKeys.indexOf(key);
    return page < 0 ? fallback : page;
  };
  const initialPage = findPage(selectedKey, openingPage);
  const currentPage = findPage(currentKey, initialPage);
  const canShowAd = !isGridOpen && getPageType(pages[currentPage]) === 'media';

  const showGrid = (isOpen: boolean) => {
    setGridOpen(isOpen);
    if (!isOpen) setCurrentKey(undefined);
    setAdState(reopenAd);
  };
  return {
    pageKeys,
    initialPage,
    currentPage,
    isGridOpen,
    /** The React key of the overlay ad, or null if this page shows no overlay ad. */
    adKey: canShowAd && !adState.isClosed ? adState.adKey : null,
    closeAd: () => setAdState(closeAd),
    changePage(page: number, from: number) {
      onEvent?.(page > from ? 'nextPage' : 'previousPage', page);
      setCurrentKey(pageKeys[page]);
      const settings = { ...DefaultAppConfig, ...getState().app.appConfig };
      setAdState((state) => updateAdOnPageChange(state, getPageType(pages[page]), settings));
    },
    toggleGrid() {
      onEvent?.(isGridOpen ? 'closeGrid' : 'openGrid', currentPage);
      showGrid(!isGridOpen);
    },
    selectThumbnail(page: number) {
      setSelectedKey(pageKeys[page]);
      showGrid(false);
      onEvent?.('selectThumbnail', page);
    },
  };
}

function getPageType(page: ViewerPage | undefined): PageType {
  return page?.kind === 'ad' || page?.kind === 'related' ? page.kind : 'media';
}
