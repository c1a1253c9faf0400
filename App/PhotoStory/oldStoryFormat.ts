/*
 * Supplies the page builder and the tracking functions that the story viewer uses for articles
 * with a `photostory` list. `createPages` numbers the media, mixes in ads, and only then adds the
 * main image and the related articles, so neither affects the numbers. `createTracking` reuses the
 * shared event order of `sendViewerEvent` but plugs in its own trackers, which send plain screen
 * names and page numbers.
 */
import { mixAds } from '@/Ads/galleryAds';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getScreenNameInPhotoStory } from '@/News';
import type { StoryFormat } from './useStoryViewer';
import { type Caption, defaultPanel, type ViewerPage } from './Viewer/ViewerPage';
import { createViewerTracking, sendViewerEvent } from './viewerTracking';

/** The old format of photo stories, without blocks. The images are in the `photostory` field. */
export const oldStoryFormat: StoryFormat = {
  createPages(article, slot, mainImage) {
    const { photostory, title, authors, publishTime, lastModifyTime, relatedArticles } = article;
    const total = photostory.length;
    // Used on one page only: the separate main image if there is one, otherwise the first item of
    // the list.
    const firstCaption: Caption = {
      title,
      panel: {
        ...defaultPanel,
        authors: authors.map(({ publishName }) => publishName),
        publishTime,
        lastModifyTime,
      },
    };
    // The total is the length of the list, without ads or a main image. With three items, the
    // second is 2 of 3 even when an ad precedes it.
    const media = photostory.map(({ image, video }, index): ViewerPage => {
      const caption = {
        text: image.caption,
        position: total > 1 ? { number: index + 1, total } : undefined,
        ...(index === 0 && !mainImage ? firstCaption : { panel: defaultPanel }),
      };
      return video ? { kind: 'video', video, caption } : { kind: 'image', image, caption };
    });
    // An undefined slot turns ads off for articles that block them. Entries without a `kind` are
    // ads and get wrapped as ad pages.
    const pages = mixAds(media, article.blockAd ? undefined : slot).map(
      (page): ViewerPage => ('kind' in page ? page : { kind: 'ad', ad: page, hasArrows: true }),
    );
    if (mainImage) {
      const caption = { ...firstCaption, text: mainImage.caption };
      pages.unshift({ kind: 'image', image: mainImage, isCropped: true, caption });
    }
    if (relatedArticles.length === 0) return pages;
    return [...pages, { kind: 'related', articles: relatedArticles, storyRoute: 'PhotoStory' }];
  },

  createTracking: (getState) => {
    const { trackBackToListing } = createViewerTracking(getState);
    const trackScreen = (name: string) => Tracker.trackScreenView(name);
    // The name can be missing, but `trackScreenView` is given a string in any case.
    const trackView: ReturnType<typeof createViewerTracking>['trackView'] = (...view) =>
      trackScreen(getScreenNameInPhotoStory(...view) ?? '');
    return {
      trackOpen: () => trackScreen(ScreenNames.PHOTO_STORY),
      trackView,
      trackViewerEvent: (event, pageIndex, _, article) =>
        sendViewerEvent(event, pageIndex, {
          trackView: (...view) => trackView(article, ...view),
          trackScreen,
          trackAction(action, page) {
            // Compare with undefined, not by truthiness: index 0 is a valid page and must give
            // "/1".
            const suffix = page === undefined ? '' : `/${page + 1}`;
            Tracker.trackEvent(EVT_CATEGORY.ALBUM_VIEW, action, { ga: article.articleId + suffix });
          },
        }),
      trackBackToListing,
    };
  },
};
