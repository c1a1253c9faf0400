/*
 * Builds the viewer pages and the analytics callbacks for articles whose pictures are in
 * `photostory`. Pages pass through a fixed sequence: number the pictures, mix in ads, put a
 * separate main image in front, append related articles. The callbacks get their state through
 * `getState` and share one `view` helper, which `open` bypasses because it needs no article.
 */
import { mixAds } from '@/Ads/galleryAds';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getScreenNameInPhotoStory } from '@/News';
import { albumReports, tell } from './albumReports';
import type { StoryForm } from './useStoryViewer';
import { lowPanel, type ViewerPage } from './Viewer/ViewerPage';

/** Photo stories from before articles had blocks: their pictures stand in a list of their own. */
export const oldStory: StoryForm = {
  pagesOf(article, slot, mainImage) {
    const { photostory, title, authors, publishTime, lastModifyTime, relatedArticles } = article;
    const total = photostory.length;
    const first = {
      title,
      panel: {
        ...lowPanel,
        authors: authors.map(({ publishName }) => publishName),
        publishTime,
        lastModifyTime,
      },
    };
    // Numbers are set before ads join the list, so ads don't count: three pictures stay 1/3, 2/3
    // and 3/3 wherever an ad falls. A single picture gets no number.
    const photos = photostory.map(({ image: picture, video: film }, at): ViewerPage => {
      const words = {
        text: picture.caption,
        place: total > 1 ? { number: at + 1, total } : undefined,
        ...(at === 0 && !mainImage ? first : { panel: lowPanel }),
      };
      return film ? { kind: 'film', video: film, words } : { kind: 'picture', picture, words };
    });
    // Ads come back without a `kind`, which is how they are told apart here, so photos need theirs
    // before this step.
    const pages = mixAds(photos, article.blockAd ? undefined : slot).map(
      (page): ViewerPage => ('kind' in page ? page : { kind: 'ad', ad: page, hasArrows: true }),
    );
    // Added after mixing, so the main image has no number and doesn't move the ads.
    if (mainImage) {
      const words = { ...first, text: mainImage.caption };
      pages.unshift({ kind: 'picture', picture: mainImage, isCut: true, words });
    }
    if (relatedArticles.length === 0) return pages;
    return [...pages, { kind: 'related', articles: relatedArticles, storyRoute: 'PhotoStory' }];
  },

  reportsOf: (getState) => {
    const { backToListing } = albumReports(getState);
    const viewScreen = (name: string) => Tracker.trackScreenView(name);
    const view: ReturnType<typeof albumReports>['view'] = (...where) =>
      viewScreen(getScreenNameInPhotoStory(...where) ?? '');
    return {
      open: () => viewScreen(ScreenNames.PHOTO_STORY),
      view,
      step: (step, at, _, article) =>
        tell(step, at, {
          view: (...where) => view(article, ...where),
          viewScreen,
          act(action, page) {
            // `page` counts from 0 but the label from 1: index 2 of article 7 gives "7/3". An
            // action without a page gives "7".
            const place = page === undefined ? '' : `/${page + 1}`;
            Tracker.trackEvent(EVT_CATEGORY.ALBUM_VIEW, action, { ga: article.articleId + place });
          },
        }),
      backToListing,
    };
  },
};
