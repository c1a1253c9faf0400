import { Tracker } from '@/Analytics/Tracker';
import { TrackActions } from '@/Analytics/TrackRedux';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import {
  EVT_ACTION,
  EVT_CATEGORY,
  EVT_PUSH_NOTIFICATION_FEEDBACK,
} from '@/Analytics/trackingTables';
import { buildConfig } from '@/Backend/buildConfig';
import {
  addRouteToLink,
  hasLeftLinkedScreen,
  type LinkRoute,
  parseLink,
  type RoutedLink,
  redactSecrets,
} from '@/Links';
import { BottomTabRoutes } from '@/Navigation/route';
import { parseUrlToHandle } from '@/Notifications';
import { lockPortrait } from '@/Platform/Display/orientation';
import { getDeviceId } from '@/Platform/device';
import { openURL } from '@/Platform/Linking/links';
import { dismissTopFullScreen } from '@/Platform/Media/fullScreen';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { os } from '@/Platform/os';
import type { OpenedPush } from '@/Platform/Push/push';
import type { ActionOf } from '@/Store/action';
import { call, fork, put, type SagaGenerator, select, take } from '@/Store/effects';
import { StartupActions } from '@/Store/StartupRedux';
import { waitForRestoredState } from '@/Store/waitForRestoredState';
import { SystemEventActions } from './SystemEventsRedux';
import { waitForHomeMenu } from './waitForHomeMenu';

/** In milliseconds. The app ignores the same link within this time, because the system can report one tap twice. */
const DUPLICATE_INTERVAL = 2000;
/** In milliseconds. If a link launches the app, the link waits at most this long for the home menu. */
const MENU_TIMEOUT = 2000;

type PushPayload = OpenedPush['notification']['payload'];

/** Opens links that the system reports. During startup, only the latest link is kept. */
export function* openReceivedLink({
  link,
}: ActionOf<typeof SystemEventActions.linkReceived>): SagaGenerator {
  yield* waitForStartupBeforeOpening(link.route);
  const isDuplicate = yield* select((state) => {
    const { openedLink } = state.systemEvents;
    const isSameLink = link.originalUrl === openedLink.link;
    const isRecent = millisecondsSince(openedLink.time) < DUPLICATE_INTERVAL;
    return isSameLink && isRecent && !hasLeftLinkedScreen(state, openedLink);
  });
  if (!link.originalUrl || isDuplicate) return;
  yield* put(SystemEventActions.linkOpened(link.originalUrl));

  dismissTopFullScreen();
  lockPortrait();
  Tracker.trackEvent(
    EVT_CATEGORY.DEEP_LINK,
    EVT_ACTION.LINK_OPEN,
    toGaPiwikData({
      deep_link: link.originalUrl.split('&', 1)[0],
      ...Object.fromEntries(campaignFields.map((name) => [name, link.query[name] ?? ''])),
    }),
  );
  yield* put(SystemEventActions.linkFollowed(link));
  // Home loads its news only when `isOpenAppFromPush` is false, so that the notification's link opens first.
  if (yield* select((state) => state.startup.get('isOpenAppFromPush'))) {
    yield* put(StartupActions.setIsOpenAppFromPush(false));
  }
}

const campaignFields = ['utm', 'itm'].flatMap((kind) =>
  ['medium', 'source', 'campaign', 'content'].map((field) => `${kind}_${field}`),
);

/** Waits until the app has started and the home menu has loaded. */
function* waitForStartupBeforeOpening(route: RoutedLink['route']): SagaGenerator {
  if (yield* select((state) => state.startup.get('persistHydrated'))) return;
  yield* take(StartupActions.startup);
  // `linkRouter.ts` waits for the menu before it opens the Home tab.
  if (route?.routeName !== BottomTabRoutes.Home) yield* waitForHomeMenu(MENU_TIMEOUT);
}

export function* openAttributionLink({
  attribution: { link, ...campaign },
}: ActionOf<typeof SystemEventActions.attributionLinkReceived>): SagaGenerator {
  const { url, ...utm } = campaign;
  Tracker.trackEvent(
    EVT_CATEGORY.BRANCH_LINK,
    EVT_ACTION.LINK_OPEN,
    toGaPiwikData({ url, deep_link: link, ...utm }),
  );
  yield* put(SystemEventActions.linkReceived(addRouteToLink(parseLink(link))));
}

export function* openPushLink({
  push,
}: ActionOf<typeof SystemEventActions.pushOpened>): SagaGenerator {
  const { isAppInFocus, payload } = push.notification;
  const { handleUrl: url, isLaunchUrl } = parseUrlToHandle(push);
  yield* fork(() => reportOpenedPush(url, payload));
  if (!url) return;

  const link = addRouteToLink(parseLink(url));
  const { route } = link;
  if (route) {
    trackPushTap(url, route, payload.body);
    const isStarting = !(yield* select((state) => state.startup.get('persistHydrated')));
    if (isStarting && route.routeName !== BottomTabRoutes.Home) {
      yield* put(StartupActions.setIsOpenAppFromPush(true));
    }
  }
  // iOS: if the app is already active, let the system open the notification's launch URL.
  const isForSystem = os === 'ios' && isAppInFocus && isLaunchUrl;
  if (isForSystem) yield* call(openURL, url);
  else yield* put(SystemEventActions.linkReceived(link));
}

/** Tracks the opened push notification. Waits for the stored state, as the device ID isn't available before. */
function* reportOpenedPush(
  url: string | undefined,
  { body, additionalData }: PushPayload,
): SagaGenerator {
  yield* waitForRestoredState();
  yield* put(
    TrackActions.trackPostRequest({
      uid: getDeviceId(),
      siteid: Number(os === 'ios' ? buildConfig.SITE_ID_IOS : buildConfig.SITE_ID_ANDROID),
      action: EVT_PUSH_NOTIFICATION_FEEDBACK.OPEN,
      message: body,
      url: url && redactSecrets(url),
      push_id: additionalData?.push_id,
    }),
  );
}

function trackPushTap(link: string, { routeName, params }: LinkRoute, body?: string) {
  const articleId = routeName === 'ArticleDetail' && params?.articleId;
  const withBody = (first: unknown) => (body ? `${first}/${body}` : String(first));
  const { PUSH_NOTIFICATION } = EVT_CATEGORY;
  if (articleId) {
    Tracker.trackEvent(PUSH_NOTIFICATION, EVT_ACTION.OPEN_ARTICLE, {
      ga: withBody(articleId),
      piwik: body ? { articleId: link, messageBody: body } : link,
    });
  } else {
    Tracker.trackEvent(PUSH_NOTIFICATION, EVT_ACTION.OPEN_URL, { ga: link, piwik: link });
  }
  Tracker.trackEvent(PUSH_NOTIFICATION, EVT_ACTION.TAP_PUSH_IMAGE_TITLE);
}
