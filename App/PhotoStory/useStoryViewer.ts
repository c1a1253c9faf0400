import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { ArticleDetail } from '@/Article';
import { useArticle, useFetchArticle } from '@/Article/views';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import { NOT_FOUND } from '@/Backend/http';
import type { Media } from '@/Components/Images/MediaHelpers';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useSelector, useStore } from '@/Store/hooks';
import { createStoryPages, findPageIndex } from './storyPages';
import type { ViewerPage } from './Viewer/ViewerPage';
import type { ViewerProps } from './Viewer/viewerProps';
import { createViewerTracking } from './viewerTracking';

type Options = {
  articleId: string;
  /** The image that is shown first. */
  mediaId?: string | number;
  /** The main image of an old photo story, shown first. The story's image list doesn't always contain this image. */
  mainImage?: Media;
  /** Whether a link opened the viewer. The app then refetches the article, because the stored one may be outdated. */
  isFromLink?: boolean;
  /** Whether the user opened the viewer from the article. The app then shows the stored article without a refetch. */
  isWithinArticle?: boolean;
  format?: StoryFormat;
};

/** Converts articles of one format to viewer pages, and sends their analytics events. */
export type StoryFormat = {
  createPages: (article: ArticleDetail, slot?: AdSlot, mainImage?: Media) => readonly ViewerPage[];
  createTracking: typeof createViewerTracking;
};

const blockFormat: StoryFormat = {
  createPages: createStoryPages,
  createTracking: createViewerTracking,
};

const noPages: readonly ViewerPage[] = [];

/** Fetches an article and returns it with the props for the `MediaViewer`. */
export function useStoryViewer({
  articleId,
  mediaId,
  mainImage,
  isFromLink = false,
  isWithinArticle,
  format = blockFormat,
}: Options) {
  const { getState } = useStore();
  const isCurrent = useIsScreenFocused();
  const { detail: article, error } = useArticle({ articleId });
  const load = useFetchArticle({
    articleId,
    detail: article,
    isCurrent,
    isFromLink,
    isOpenedFromArticle: isWithinArticle,
  });

  const slots = useSelector(({ app }) => app.adConfig);
  const pages = useMemo(
    () => (article ? format.createPages(article, slots.PHOTO_STORY_DEFAULT, mainImage) : noPages),
    [article, slots, mainImage, format],
  );

  const [tracking] = useState(() => format.createTracking(getState));
  useEffect(() => void tracking.trackOpen(), [tracking]);
  const isLoaded = article !== undefined;
  const trackFirstView = useEffectEvent(() => article && tracking.trackView(article, 'PhotoView'));
  useEffect(() => {
    if (isLoaded) trackFirstView();
  }, [isLoaded]);

  const viewer = {
    pages,
    initialPage: findPageIndex(pages, mainImage?.media_id ?? mediaId),
    title: article?.mainCategory,
    // Show no ad until the article has loaded, as the article can disable ads.
    overlayAd: article && !article.blockAd ? slots.PHOTO_STORY_OVERLAY_AD : undefined,
    adTargeting: article && {
      articleId,
      mainCategoryId: article.mainCategoryId,
      tags: article.tags,
      categories: article.categories,
    },
    // Show "not found" if the article has loaded but has no pages.
    request: { problem: article ? NOT_FOUND : error, onRetry: load },
    onEvent: (event, page) => article && tracking.trackViewerEvent(event, page, pages, article),
    onBackToListing: () => article && tracking.trackBackToListing(article),
  } satisfies Partial<ViewerProps>;
  return { article, viewer };
}
