/*
 * Translates viewer events into calls to the analytics trackers. `sendViewerEvent` decides which
 * trackers run and in what order, while its caller supplies the trackers and thus the form of the
 * data. `createViewerTracking` does this for articles with blocks: its event function binds the
 * article and the current medium, then hands over to `sendViewerEvent`. It holds `getState` rather
 * than a state, so each action reads the account and the language at the moment it is sent.
 */
import { getSsoAccountId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getShortCutInfo } from '@/Navigation/shortCut';
import { type Article, getScreenNameInPhotoStory } from '@/News';
import type { StoreState } from '@/Store/state';
import { getMediaId, type ViewerPage } from './Viewer/ViewerPage';
import type { ViewerEvent } from './Viewer/viewerProps';

/**
 * The `Record` type makes the compiler demand an action for every viewer event. Opening and
 * closing the grid share one, so only the view and screen names that follow tell them apart.
 */
const actions: Readonly<Record<ViewerEvent, string>> = {
  previousPage: EVT_ACTION.ALBUM_VIEW_SWIPE_LEFT,
  nextPage: EVT_ACTION.ALBUM_VIEW_SWIPE_RIGHT,
  openGrid: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL_BUTTON,
  closeGrid: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL_BUTTON,
  selectThumbnail: EVT_ACTION.ALBUM_VIEW_TAP_THUMBNAIL,
  share: EVT_ACTION.ALBUM_VIEW_TAP_SHARE,
  close: EVT_ACTION.ALBUM_VIEW_TAP_CLOSE,
};

/**
 * The part that differs between formats. An implementation has the article bound already, since
 * `sendViewerEvent` knows only the event and the page index.
 */
type ViewerTrackers = {
  trackView: (subview: 'PhotoView' | 'GridView', page?: number) => void;
  trackScreen: (name: string) => void;
  /** `page` is the index of the page that the action opens. Undefined for actions that open no page. */
  trackAction: (action: string, page?: number) => void;
};

/** Sends a viewer event to analytics. Calls the trackers in the same order for all formats of photo stories. */
export function sendViewerEvent(
  event: ViewerEvent,
  page: number,
  { trackView, trackScreen, trackAction }: ViewerTrackers,
) {
  const action = actions[event];
  switch (event) {
    case 'previousPage':
    case 'nextPage':
      // The view goes out before the action, and the tests of both formats compare this order.
      trackView('PhotoView', page);
      return trackAction(action, page);
    case 'openGrid':
    case 'closeGrid':
      // The reverse of swiping: the button press is reported first, then the view that it leads
      // to. No page is passed to the action, so the old format sends the article ID alone.
      trackAction(action);
      trackView(event === 'openGrid' ? 'GridView' : 'PhotoView');
      return trackScreen(event === 'openGrid' ? ScreenNames.GRID_VIEW : ScreenNames.PHOTO_VIEW);
    case 'selectThumbnail':
      trackView('PhotoView', page);
      trackScreen(ScreenNames.PHOTO_VIEW);
      return trackAction(action, page);
    // Covers `share` and `close`, which change no view. A new event would also land here and
    // report just its action.
    default:
      return trackAction(action);
  }
}

/** Creates the functions that send analytics events for the images of an article. */
export function createViewerTracking(getState: () => StoreState) {
  // The language is read on each call, so a change of language while the viewer is open shows up
  // in the next screen name.
  const trackScreen = (name: string) =>
    Tracker.trackScreenView(`${name}?language=${getState().language.current}`);

  function trackView(article: Article, subview: 'PhotoView' | 'GridView', page = 0) {
    const name = getScreenNameInPhotoStory(article, subview, page);
    // Stops both calls below, so a page view isn't sent to one tracker and left out of the other.
    // An empty main category is one case without a name.
    if (!name) return;
    Tracker.trackScreenView(name);
    GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
      ContentID: article.articleId,
      ContentType: subview,
      Content: article.title,
    });
  }

  return {
    trackOpen: () => trackScreen(ScreenNames.PHOTO_STORY),
    trackView,
    trackViewerEvent(
      event: ViewerEvent,
      pageIndex: number,
      pages: readonly ViewerPage[],
      article: Article,
    ) {
      const { articleId, title, mainCategory } = article;
      // `pageIndex` must refer to this same `pages` list, ads included. A page can have no media
      // ID, hence the empty fallback in the share event.
      const mediaId = getMediaId(pages[pageIndex]);
      // Sent in addition to the share action, and before it.
      if (event === 'share') {
        GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
          ContentID: mediaId ?? '',
          ContentType: mainCategory,
          Content: title,
        });
      }
      sendViewerEvent(event, pageIndex, {
        // Puts the article in front of the arguments: `trackView('PhotoView', 2)` becomes
        // `trackView(article, 'PhotoView', 2)`.
        trackView: (...view) => trackView(article, ...view),
        trackScreen,
        // Leaves out the page index that it is offered, because the media ID identifies the page:
        // image 2 of article 7 is reported as "7/2", wherever it stands.
        trackAction(action) {
          const { auth, language } = getState();
          const accound_id = getSsoAccountId(auth);
          const payload = { articleId, mediaId, accound_id, language: language.current };
          Tracker.trackEvent(EVT_CATEGORY.ALBUM_VIEW, action, toGaPiwikData(payload));
        },
      });
    },
    trackBackToListing({ articleId, mainCategory }: Article) {
      // Unlike the viewer events, this one bypasses `sendViewerEvent`: it concerns the article as
      // a whole and needs neither a page nor a view.
      const { auth, app, navigation, language } = getState();
      const payload = {
        article_id: articleId,
        category: mainCategory,
        account_id: getSsoAccountId(auth),
        bucket_id: app.bucketId,
        article_level: getShortCutInfo(navigation).level,
        language: language.current,
      };
      const { ALBUM_VIEW } = EVT_CATEGORY;
      Tracker.trackEvent(ALBUM_VIEW, EVT_ACTION.BACK_TO_ARTICLE_LIST, toGaPiwikData(payload));
    },
  };
}
