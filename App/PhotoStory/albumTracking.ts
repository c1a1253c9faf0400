/*
 * Splits the reporting of viewer steps in two. `tell` decides which reports a step makes and in
 * which order, and hands them to the callbacks of a `Voice`. `albumReports` supplies such
 * callbacks for an article and sends the results to `Tracker` and `GTMTracker`, reading the store
 * afresh for each report. Its GTM event for sharing goes out before `tell` runs.
 */
import { getSignOnId } from '@/Account';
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
 * A new viewer step doesn't compile until it has an action here. Both grid steps map to the same
 * action.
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

/** How a gallery tells of the reader's steps. */
type Voice = {
  /**
   * `page` is omitted for the grid steps; the implementation then picks its own default, which is
   * 0 in `albumReports`.
   */
  view: (subview: 'PhotoView' | 'GridView', page?: number) => void;
  viewScreen: (name: string) => void;
  /** The page is left out where the step leads to none. */
  act: (action: string, page?: number) => void;
};

/** Galleries tell of each step in the same order. */
export function tell(step: ViewerStep, page: number, { view, viewScreen, act }: Voice) {
  const action = actions[step];
  switch (step) {
    case 'turnBack':
    case 'turnOn':
      view('PhotoView', page);
      return act(action, page);
    case 'openGrid':
    case 'leaveGrid':
      // The action comes before the views here, the reverse of turning or picking a page. Tests
      // compare this order.
      act(action);
      view(step === 'openGrid' ? 'GridView' : 'PhotoView');
      return viewScreen(step === 'openGrid' ? ScreenNames.GRID_VIEW : ScreenNames.PHOTO_VIEW);
    case 'pick':
      // Picking page 2 reports the view of PhotoView 2, then the photo screen with the language,
      // then the tap on the thumbnail.
      view('PhotoView', page);
      viewScreen(ScreenNames.PHOTO_VIEW);
      return act(action, page);
    // Sharing and closing change no view, so they report just their action. A step added to
    // `ViewerStep` also ends up here unless it gets its own case.
    default:
      return act(action);
  }
}

/** Reports what the reader does with the pictures of an article. */
export function albumReports(getState: () => StoreState) {
  const viewScreen = (name: string) =>
    Tracker.trackScreenView(`${name}?language=${getState().language.current}`);

  function view(article: Article, subview: 'PhotoView' | 'GridView', page = 0) {
    const name = getScreenNameInPhotoStory(article, subview, page);
    // An article without a screen name, such as one with an empty main category, reports neither
    // the screen view nor the GTM event.
    if (!name) return;
    Tracker.trackScreenView(name);
    GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
      ContentID: article.articleId,
      ContentType: subview,
      Content: article.title,
    });
  }

  return {
    open: () => viewScreen(ScreenNames.PHOTO_STORY),
    view,
    step(step: ViewerStep, at: number, pages: readonly ViewerPage[], article: Article) {
      const { articleId, title, mainCategory } = article;
      // Looked up once from the index, and undefined if the page has no media id. Each action of
      // this step carries it.
      const mediaId = mediaIdOf(pages[at]);
      if (step === 'share') {
        GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
          ContentID: mediaId ?? '',
          ContentType: mainCategory,
          Content: title,
        });
      }
      tell(step, at, {
        view: (...where) => view(article, ...where),
        viewScreen,
        // Ignores the page that `tell` may pass, because `mediaId` already identifies it. That is
        // why opening the grid on page 1 still reports the media of that page, though `tell` gives
        // no page for it.
        act(action) {
          const { auth, language } = getState();
          const accound_id = getSignOnId(auth);
          const told = { articleId, mediaId, accound_id, language: language.current };
          Tracker.trackEvent(EVT_CATEGORY.ALBUM_VIEW, action, toGaPiwikData(told));
        },
      });
    },
    // Called apart from `step`, since going back to the listing is no `ViewerStep`. Its payload
    // uses other key names, such as `article_id` instead of `articleId`.
    backToListing({ articleId, mainCategory }: Article) {
      const { auth, app, navigation, language } = getState();
      const told = {
        article_id: articleId,
        category: mainCategory,
        account_id: getSignOnId(auth),
        bucket_id: app.bucketId,
        article_level: getShortCutInfo(navigation).level,
        language: language.current,
      };
      const { ALBUM_VIEW } = EVT_CATEGORY;
      Tracker.trackEvent(ALBUM_VIEW, EVT_ACTION.BACK_TO_ARTICLE_LIST, toGaPiwikData(told));
    },
  };
}
