/*
 * Turns the reader's steps in the picture viewer into calls to two trackers. `step` looks up the
 * page, then sends a screen view, a GTM event and an action in an order that depends on the step.
 * The helpers share no variables of their own; they read language and account from the store
 * through `getState` at the moment of each report, so a change while the viewer is open shows up
 * in the next one.
 */
import { getAccountId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import { type Article, getScreenNameInPhotoStory } from '@/News';
import type { StoreState } from '@/Store/state';
import { mediaIdOf, type ViewerPage } from './Viewer/ViewerPage';
import type { ViewerStep } from './Viewer/viewerProps';

/**
 * The record type makes the compiler demand an entry for each viewer step. Opening and leaving the
 * grid share one action, so the views reported after it tell them apart.
 */
const actions: Readonly<Record<ViewerStep, string>> = {
  turnBack: EVT_ACTION.ALBUM_VIEW_SWIPE_LEFT,
  turnOn: EVT_ACTION.ALBUM_VIEW_SWIPE_RIGHT,
  openGrid: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL_BUTTON,
  leaveGrid: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL_BUTTON,
  pick: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL,
  share: EVT_ACTION.ALBUM_VIEW_TAP_SHARE,
  close: EVT_ACTION.ALBUM_VIEW_TAP_CLOSE,
};

/** Reports what the reader does with the pictures of an article. */
export function albumReports(getState: () => StoreState) {
  const viewScreen = (name: string) =>
    Tracker.trackScreenView(`${name}?language=${getState().language.current}`);

  function view(article: Article, subview: 'PhotoView' | 'GridView', page = 0) {
    // An empty name skips the screen view, while the GTM event below goes out either way.
    const name = getScreenNameInPhotoStory(article, subview, page);
    if (name) Tracker.trackScreenView(name);
    GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
      ContentID: article.articleId,
      ContentType: subview,
      Content: article.title,
    });
  }

  function act(step: ViewerStep, articleId: string, page: ViewerPage | undefined) {
    const { auth, language } = getState();
    // `toGaPiwikData` receives these keys as they are spelled here, so renaming one changes what
    // is reported.
    const told = {
      articleId,
      mediaId: mediaIdOf(page),
      accound_id: getAccountId(auth),
      language: language.current,
    };
    Tracker.trackEvent(EVT_CATEGORY.ALBUM_VIEW, actions[step], toGaPiwikData(told));
  }

  return {
    open: () => viewScreen(ScreenNames.PHOTO_STORY),
    view,
    step(step: ViewerStep, at: number, pages: readonly ViewerPage[], article: Article) {
      // An index outside `pages` gives undefined, which `act` accepts.
      const page = pages[at];
      const { articleId, title, mainCategory } = article;
      switch (step) {
        case 'turnBack':
        case 'turnOn':
          view(article, 'PhotoView', at);
          return act(step, articleId, page);
        case 'openGrid':
        case 'leaveGrid':
          // For the grid the action goes first and the views follow, whereas a turned or picked
          // page reports its view first.
          act(step, articleId, page);
          // No page is passed, so `view` falls back to 0 whichever picture was open.
          view(article, step === 'openGrid' ? 'GridView' : 'PhotoView');
          return viewScreen(step === 'openGrid' ? ScreenNames.GRID_VIEW : ScreenNames.PHOTO_VIEW);
        case 'pick':
          view(article, 'PhotoView', at);
          viewScreen(ScreenNames.PHOTO_VIEW);
          return act(step, articleId, page);
        case 'share':
          // Sharing sends an extra GTM event before the action, with an empty `ContentID` if the
          // page has no media id.
          GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
            ContentID: mediaIdOf(page) ?? '',
            ContentType: mainCategory,
            Content: title,
          });
          return act(step, articleId, page);
        case 'close':
          return act(step, articleId, page);
      }
    },
    // Leaving for the listing is no viewer step, so it has its own method and a payload with the
    // category, the bucket and the article level instead of a media id.
    backToListing({ articleId, mainCategory }: Article) {
      const { auth, app, navigation, language } = getState();
      const told = {
        article_id: articleId,
        category: mainCategory,
        account_id: getAccountId(auth),
        bucket_id: app.bucketId,
        article_level: getShortCutInfo(navigation).level,
        language: language.current,
      };
      const { ALBUM_VIEW } = EVT_CATEGORY;
      Tracker.trackEvent(ALBUM_VIEW, EVT_ACTION.BACK_TO_ARTICLE_LIST, toGaPiwikData(told));
    },
  };
}
