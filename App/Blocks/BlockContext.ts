import { createContext, useCallback, useContext } from 'react';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useNavigation } from '@/Navigation/useNavigation';
import type { CustomParams } from '@/Player';
import { useDispatch } from '@/Store/hooks';

/** Data and callbacks that a page provides to its content blocks. */
export type BlockContext = {
  /** The article whose gallery opens when the user taps an image. */
  articleId?: string;
  /** Called with the tapped image. If undefined, the article's gallery opens. */
  openImage?: (mediaId: string) => void;
  /** Data about the page's videos for ad requests and analytics events. */
  videoParams?: CustomParams;
  /** Called before a link opens. */
  onLink?: (link: string) => void;
  /** Opens the links in embedded HTML. If undefined, the linked page replaces the embedded HTML. */
  openEmbeddedLink?: (link: string) => void;
};

const Context = createContext<BlockContext>({});

/** Memoize the `value` prop: all blocks re-render when it changes. */
export const BlockContextProvider = Context.Provider;
export const useBlockContext = () => useContext(Context);

/** Returns a function that opens a link in a text. */
export function useOpenLink() {
  const dispatch = useDispatch();
  const { onLink } = useBlockContext();
  return useCallback(
    (link: string) => {
      onLink?.(link);
      dispatch(NavigationActions.navigateToDeeplinkScreen(link));
    },
    [dispatch, onLink],
  );
}

/** Returns a function that opens the page's gallery at the tapped image. */
export function useOpenImage() {
  const { navigate } = useNavigation();
  const { articleId, openImage } = useBlockContext();
  return useCallback(
    (mediaId: string | undefined) => {
      if (!mediaId) return;
      if (openImage) openImage(mediaId);
      else if (articleId) navigate('ArticleDetailPhotoStoryV2', { articleId, mediaId });
    },
    [navigate, articleId, openImage],
  );
}
