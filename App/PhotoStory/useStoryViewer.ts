import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { ArticleDetail } from '@/Article';
import { useArticle, useArticleLoading } from '@/Article/views';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import { NOT_FOUND } from '@/Backend/http';
import type { Media } from '@/Components/Images/MediaHelpers';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useSelector, useStore } from '@/Store/hooks';
import { albumReports } from './albumReports';
import { pageOfMedia, storyPages } from './storyPages';
import type { ViewerPage } from './Viewer/ViewerPage';
import type { ViewerProps } from './Viewer/viewerProps';

type Options = {
  articleId: string;
  mediaId?: string | number;
  /** Of a story that does not hold its main picture itself. */
  mainImage?: Media;
  /** A link may speak of news in the story. */
  isFromLink?: boolean;
  /** The pictures lie over the article itself, to which the reader comes back. */
  isWithinArticle?: boolean;
  form?: StoryForm;
};

/** How an article becomes pages, and who hears of the reader's steps. */
export type StoryForm = {
  pagesOf: (article: ArticleDetail, slot?: AdSlot, mainImage?: Media) => readonly ViewerPage[];
  reportsOf: typeof albumReports;
};

const today: StoryForm = { pagesOf: storyPages, reportsOf: albumReports };

const noPages: readonly ViewerPage[] = [];

/** What the viewer shows of an article that is fetched here, and who hears of the reader's steps. */
export function useStoryViewer({
  articleId,
  mediaId,
  mainImage,
  isFromLink = false,
  isWithinArticle,
  form = today,
}: Options) {
  const { getState } = useStore();
  const isCurrent = useIsScreenFocused();
  const { detail: held, error } = useArticle({ articleId });
  const load = useArticleLoading({
    articleId,
    detail: held,
    isCurrent,
    isFromLink,
    isOpenedFromArticle: isWithinArticle,
  });

  const slots = useSelector(({ app }) => app.adConfig);
  const pages = useMemo(
    () => (held ? form.pagesOf(held, slots.PHOTO_STORY_DEFAULT, mainImage) : noPages),
    [held, slots, mainImage, form],
  );

  const [reports] = useState(() => form.reportsOf(getState));
  useEffect(() => void reports.open(), [reports]);
  const isKnown = held !== undefined;
  const viewFirst = useEffectEvent(() => held && reports.view(held, 'PhotoView'));
  useEffect(() => {
    if (isKnown) viewFirst();
  }, [isKnown]);

  const viewer = {
    pages,
    startPage: pageOfMedia(pages, mainImage?.media_id ?? mediaId),
    title: held?.mainCategory,
    // Only the article itself tells whether it allows ads.
    overlayAd: held && !held.blockAd ? slots.PHOTO_STORY_OVERLAY_AD : undefined,
    adFacts: held && {
      articleId,
      mainCategoryId: held.mainCategoryId,
      tags: held.tags,
      categories: held.categories,
    },
    // A story without a picture has nothing to wait for.
    request: { problem: held ? NOT_FOUND : error, onPress: load },
    onStep: (step, page) => held && reports.step(step, page, pages, held),
    onBackToListing: () => held && reports.backToListing(held),
  } satisfies Partial<ViewerProps>;
  return { article: held, viewer };
}
