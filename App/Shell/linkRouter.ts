import { hasMemberSession, isGuest, requireSignIn } from '@/Account';
import {
  domainDeeplinkWebviewSelector,
  domainExternalSelector,
} from '@/Backend/AppConfigSelectors';
import { AppActions } from '@/Backend/AppRedux';
import { waitAppConfigIsLoaded } from '@/Backend/waitAppConfigIsLoaded';
import { menuItemsSelector } from '@/Home/HomeSelectors';
import { ServiceMenuActions } from '@/Home/ServiceMenuRedux';
import { t } from '@/I18n/translator';
import {
  addRouteToLink,
  type ChannelParams,
  DO_NOTHING_ROUTE,
  isBranchUrl,
  isHttpProtocol,
  isInDomainList,
  isInternalLink,
  isLinkAlreadyOpen,
  isPhoneOrMailLink,
  type Link,
  type LinkRoute,
  parseCouponUrl,
  parseLink,
} from '@/Links';
import { navigate, navigateToRoute } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { goHomeWithAction } from '@/Navigation/NavigationSagas';
import { isBottomTabRoute } from '@/Navigation/route';
import { isScreenFocused } from '@/Navigation/shortCut';
import { showAlert } from '@/Platform/Dialogs/alert';
import { resolveAttributionLink } from '@/Platform/Linking/attribution';
import { openURL } from '@/Platform/Linking/links';
import type { ActionOf } from '@/Store/action';
import { call, delay, put, race, type SagaGenerator, select } from '@/Store/effects';
import { takeEvery, takeLatest } from '@/Store/sagas';
import type { StoreState } from '@/Store/state';
import { findChannelIndex } from './findChannelIndex';
import { SystemEventActions } from './SystemEventsRedux';
import { refreshHomeMenu, waitForHomeMenu } from './waitForHomeMenu';

/** In milliseconds. Links wait at most this long for the app config. */
const APP_CONFIG_TIMEOUT = 10_000;

type NavigateAction = ReturnType<typeof navigateToRoute> | undefined;

/** Sagas that follow links from the system and from the app. A new link cancels a link that is still opening. */
export const linkSagas = [
  takeEvery(NavigationActions.navigateToDeeplinkScreen, ({ url }) =>
    put(SystemEventActions.linkFollowed(addRouteToLink(parseLink(url)))),
  ),
  takeLatest(SystemEventActions.linkFollowed, followLink),
];

function* followLink({ link }: ActionOf<typeof SystemEventActions.linkFollowed>): SagaGenerator {
  if (isBranchUrl(link)) return resolveAttributionLink(link.href);
  const isExternal = isInDomainList(yield* select(domainExternalSelector), link);
  if (isExternal || isPhoneOrMailLink(link)) return yield* call(openURL, link.href);

  const { route } = link;
  if (!route) {
    const action = getWebViewNavigationAction(link);
    if (action) yield* put(action);
    return;
  }
  const isAlreadyOpen = yield* select((state) => isLinkAlreadyOpen(state, link));
  // Follow a channel link even if it is already open, because the user may have switched to another channel.
  const isChannel = route.routeName === 'Tabbar1';
  if (route === DO_NOTHING_ROUTE || (isAlreadyOpen && !isChannel)) return;

  const screen = yield* select(({ navigation }) => navigation.currentRouteKey);
  const action = yield* getRouteNavigationAction(route);
  if (!action && isChannel) return;
  if (action && isBottomTabRoute(action.routeName)) {
    // Ignore the link if the user has opened another screen meanwhile, because opening a tab would close that screen.
    if (!(yield* select(({ navigation }) => isScreenFocused(navigation, screen)))) return;
    yield* goHomeWithAction({ action });
  } else if (action) yield* put(action);
  const screenKey = yield* select((state) => state.navigation.currentRouteKey);
  yield* put(AppActions.setLastDeepLink(link.originalUrl, screenKey));
}

/** Waits for the app config, which is still loading if a link opens the app for the first time. */
function* waitForAppConfig(): SagaGenerator {
  yield* race({ loaded: waitAppConfigIsLoaded(), enough: delay(APP_CONFIG_TIMEOUT) });
}

const isNotGuest = (state: StoreState) => !isGuest(state);

/** Opens http(s) URLs in the WebView. Other URLs, such as `javascript:` and `file:`, must never load there. */
const getWebViewNavigationAction = (page: Link): NavigateAction =>
  isHttpProtocol(page) ? navigate('WebView', { url: page.href }) : undefined;

/** Returns the action that opens the route's screen, or `undefined` if there is nothing to open. */
function* getRouteNavigationAction(route: LinkRoute): SagaGenerator<NavigateAction> {
  switch (route.routeName) {
    case 'Do Nothing':
      return undefined;
    case 'Tabbar1':
      return yield* getChannelNavigationAction(route.params);
    case 'Service':
      return yield* getServiceNavigationAction(route.params.targetServiceItem);
    case 'ActivityScreen':
      return yield* getCategoryNavigationAction(route.params.categoryId);
    case 'WebView':
      return yield* getNavigationActionIfAllowlisted(parseLink(route.params?.url ?? ''));
    case 'Tester':
      return yield* saveTesterKey(route.params.key);
    case 'Coupon':
      return yield* getCouponNavigationAction(route.params.path);
    default: {
      const { isForMembers, ...screen } = route;
      const action = navigateToRoute(screen);
      return isForMembers ? yield* select(requireSignIn(action, isNotGuest)) : action;
    }
  }
}

function* getChannelNavigationAction(channel: ChannelParams): SagaGenerator<NavigateAction> {
  yield* waitForHomeMenu();
  const action =
    (yield* getHomeChannelNavigationAction(channel)) ??
    (yield* getChannelPageNavigationAction(channel));
  if (action) return action;
  yield* refreshHomeMenu();
  return yield* getHomeChannelNavigationAction(channel);
}

function* getHomeChannelNavigationAction({
  timestamp,
  ...channel
}: ChannelParams): SagaGenerator<NavigateAction> {
  const channels = yield* select(menuItemsSelector);
  const targetTab = findChannelIndex(channel, channels);
  const menuItem = channels[targetTab];
  // Also pass the channel's name, because the index changes if a new menu loads before Home has opened the channel.
  const targetMenuItem = encodeURI(menuItem?.name ?? '');
  return menuItem && navigate('Tabbar1', { targetTab, targetMenuItem, timestamp });
}

/** Returns the action that opens the web page of a channel. Used if the channel isn't in the home menu. */
function* getChannelPageNavigationAction({
  targetLink,
}: ChannelParams): SagaGenerator<NavigateAction> {
  if (!targetLink) return undefined;
  const page = parseLink(targetLink);
  return isInternalLink(page)
    ? getWebViewNavigationAction(page)
    : yield* getNavigationActionIfAllowlisted(page);
}

function* getServiceNavigationAction(menuItemTitle: string): SagaGenerator<NavigateAction> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ title }) => title === menuItemTitle);
  if (!service) return undefined;
  const page = parseLink(service.url);
  return page.query.id
    ? navigate('ActivityScreen', { categoryId: page.query.id, name: menuItemTitle })
    : getWebViewNavigationAction(page);
}

function* getCategoryNavigationAction(categoryId: string): SagaGenerator<NavigateAction> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ url }) => parseLink(url).query.id === categoryId);
  return service && navigate('ActivityScreen', { categoryId, name: service.title });
}

function* getCouponNavigationAction(path: string): SagaGenerator<NavigateAction> {
  yield* waitForAppConfig();
  return yield* select(({ app, session }) =>
    parseCouponUrl(path, {
      isEnabled: app.appConfig.coupon?.home?.v2?.enabled === true,
      isMember: hasMemberSession(session),
    }),
  );
}

/** Opens a page if it is on the publisher's allowlist. Other pages are blocked, as any website can link to this app. */
function* getNavigationActionIfAllowlisted(page: Link): SagaGenerator<NavigateAction> {
  yield* waitForAppConfig();
  const allowed = yield* select(domainDeeplinkWebviewSelector);
  return isInDomainList(allowed, page) ? getWebViewNavigationAction(page) : undefined;
}

/** Stores the tester key of a link, if the user confirms it. */
function* saveTesterKey(key: string): SagaGenerator<undefined> {
  if (!(yield* call(askForConfirmation, `${t('debug.debugModeTesterKey')}: ${key}`))) return;
  yield* put(AppActions.setTesterKey(key));
  yield* put(ServiceMenuActions.serviceMenuRequest());
}

const askForConfirmation = (message: string) =>
  new Promise<boolean>((resolve) => {
    const cancel = () => resolve(false);
    showAlert({
      message,
      buttons: [
        { text: t('cancel'), onPress: cancel },
        { text: t('confirm'), onPress: () => resolve(true) },
      ],
      isDismissable: true,
      onDismiss: cancel,
    });
  });
