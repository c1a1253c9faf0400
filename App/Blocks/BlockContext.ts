import { createContext, useCallback, useContext } from 'react';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useNavigation } from '@/Navigation/useNavigation';
import type { CustomParams } from '@/Player';
import { useDispatch } from '@/Store/hooks';

/** What a page tells the blocks that it shows. */
export type BlockContext = {
  /** Whose pictures open in the gallery. */
  articleId?: string;
  /** Opens the page's pictures at one of them, where they are not those of an article. */
  openImage?: (mediaId: string) => void;
  /** What its videos say of themselves. */
  videoParams?: CustomParams;
  /** Hears of a link before it opens. */
  onLink?: (link: string) => void;
  /** Takes the links of embedded pages; without it they open in their place. */
  openEmbeddedLink?: (link: string) => void;
};

const Context = createContext<BlockContext>({});

/** Give it the same object until something in it changes: every block reads it. */
export const BlockContextProvider = Context.Provider;
export const useBlockContext = () => useContext(Context);

/** Follows a link that the reader has tapped in a text. */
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

/** Opens the pictures of the page at the one that was tapped. */
export function useOpenImage() {
  const { navigate } = useNavigation();
  const { articleId, openImage: openPicture } = useBlockContext();
  return useCallback(
    (mediaId: string | undefined) => {
      if (!mediaId) return;
      if (openPicture) openPicture(mediaId);
      else if (articleId) navigate('ArticleDetailPhotoStoryV2', { articleId, mediaId });
    },
    [navigate, articleId, openPicture],
  );
}
