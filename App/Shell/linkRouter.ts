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
  withRoute,
} from '@/Links';
import { navigate, navigateToRoute } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { goHomeWithAction } from '@/Navigation/NavigationSagas';
import { isBottomTabRoute } from '@/Navigation/route';
import { isStillOnScreen } from '@/Navigation/shortCut';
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

/** How long a link waits for the configuration that the start still fetches. */
const APP_CONFIG_TIMEOUT = 10_000;

type NavigateAction = ReturnType<typeof navigateToRoute> | undefined;

/** Of several links only the last one is followed, whether it came from outside or was tapped here. */
export const linkSagas = [
  takeEvery(NavigationActions.navigateToDeeplinkScreen, ({ url }) =>
    put(SystemEventActions.linkFollowed(withRoute(parseLink(url)))),
  ),
  takeLatest(SystemEventActions.linkFollowed, followLink),
];

/** Brings the reader to where a link leads. */
function* followLink({ link }: ActionOf<typeof SystemEventActions.linkFollowed>): SagaGenerator {
  if (isBranchUrl(link)) return resolveAttributionLink(link.href);
  const isExternal = isInDomainList(yield* select(domainExternalSelector), link);
  if (isExternal || isPhoneOrMailLink(link)) return yield* call(openURL, link.href);

  const { route } = link;
  if (!route) {
    const page = resolvePage(link);
    if (page) yield* put(page);
    return;
  }
  const isAlreadyOpen = yield* select((state) => isLinkAlreadyOpen(state, link));
  // All channels are one screen: the reader may have gone on to another one.
  const isChannel = route.routeName === 'Tabbar1';
  if (route === DO_NOTHING_ROUTE || (isAlreadyOpen && !isChannel)) return;

  const screen = yield* select(({ navigation }) => navigation.currentRouteKey);
  const action = yield* resolveRoute(route);
  if (!action && isChannel) return;
  if (action && isBottomTabRoute(action.routeName)) {
    // It would close what he has opened while it was looked up.
    if (!(yield* select(({ navigation }) => isStillOnScreen(navigation, screen)))) return;
    yield* goHomeWithAction({ action: action });
  } else if (action) yield* put(action);
  const screenKey = yield* select((state) => state.navigation.currentRouteKey);
  yield* put(AppActions.setLastDeepLink(link.originalUrl, screenKey));
}

/** The first start of all fetches it while the link is already there. */
function* waitForAppConfig(): SagaGenerator {
  yield* race({ loaded: waitAppConfigIsLoaded(), enough: delay(APP_CONFIG_TIMEOUT) });
}

/** What needs a member offers to become one. */
const isMember = (state: StoreState) => !isGuest(state);

/** Scripts, files and the like never get into the web view. */
const resolvePage = (page: Link): NavigateAction =>
  isHttpProtocol(page) ? navigate('WebView', { url: page.href }) : undefined;

function* resolveRoute(route: LinkRoute): SagaGenerator<NavigateAction> {
  switch (route.routeName) {
    case 'Do Nothing':
      return undefined;
    case 'Tabbar1':
      return yield* resolveChannel(route.params);
    case 'Service':
      return yield* resolveService(route.params.targetServiceItem);
    case 'ActivityScreen':
      return yield* resolveCategory(route.params.categoryId);
    case 'WebView':
      return yield* resolveAllowedPage(parseLink(route.params?.url ?? ''));
    case 'Tester':
      return yield* saveTesterKey(route.params.key);
    case 'Coupon':
      return yield* resolveCoupon(route.params.path);
    default: {
      const { isForMembers, ...screen } = route;
      const opening = navigateToRoute(screen);
      return isForMembers ? yield* select(requireSignIn(opening, isMember)) : opening;
    }
  }
}

function* resolveChannel(channel: ChannelParams): SagaGenerator<NavigateAction> {
  yield* waitForHomeMenu();
  const known = (yield* findChannelInMenu(channel)) ?? (yield* resolveChannelTarget(channel));
  if (known) return known;
  yield* refreshHomeMenu();
  return yield* findChannelInMenu(channel);
}

function* findChannelInMenu({
  timestamp,
  ...channel
}: ChannelParams): SagaGenerator<NavigateAction> {
  const channels = yield* select(menuItemsSelector);
  const targetTab = findChannelIndex(channel, channels);
  const found = channels[targetTab];
  // By its name a new menu, which may come before Home has turned to it, still knows it.
  const targetMenuItem = encodeURI(found?.name ?? '');
  return found && navigate('Tabbar1', { targetTab, targetMenuItem, timestamp });
}

/** The page that a channel would show can also stand alone. */
function* resolveChannelTarget({ targetLink }: ChannelParams): SagaGenerator<NavigateAction> {
  if (!targetLink) return undefined;
  const page = parseLink(targetLink);
  return isInternalLink(page) ? resolvePage(page) : yield* resolveAllowedPage(page);
}

function* resolveService(name: string): SagaGenerator<NavigateAction> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ title }) => title === name);
  if (!service) return undefined;
  const page = parseLink(service.url);
  return page.query.id
    ? navigate('ActivityScreen', { categoryId: page.query.id, name })
    : resolvePage(page);
}

function* resolveCategory(categoryId: string): SagaGenerator<NavigateAction> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ url }) => parseLink(url).query.id === categoryId);
  return service && navigate('ActivityScreen', { categoryId, name: service.title });
}

function* resolveCoupon(path: string): SagaGenerator<NavigateAction> {
  yield* waitForAppConfig();
  return yield* select(({ app, session }) =>
    parseCouponUrl(path, {
      isEnabled: app.appConfig.coupon?.home?.v2?.enabled === true,
      isMember: hasMemberSession(session),
    }),
  );
}

/** Anybody can write a link of the app's own scheme; the publisher says which pages it may show. */
function* resolveAllowedPage(page: Link): SagaGenerator<NavigateAction> {
  yield* waitForAppConfig();
  const allowed = yield* select(domainDeeplinkWebviewSelector);
  return isInDomainList(allowed, page) ? resolvePage(page) : undefined;
}

/** Changes what the device keeps: a link alone must not. */
function* saveTesterKey(key: string): SagaGenerator<undefined> {
  if (!(yield* call(confirm, `${t('debug.debugModeTesterKey')}: ${key}`))) return;
  yield* put(AppActions.setTesterKey(key));
  yield* put(ServiceMenuActions.serviceMenuRequest());
}

const confirm = (question: string) =>
  new Promise<boolean>((answer) => {
    const refuse = () => answer(false);
    showAlert({
      message: question,
      buttons: [
        { text: t('cancel'), onPress: refuse },
        { text: t('confirm'), onPress: () => answer(true) },
      ],
      isDismissable: true,
      onDismiss: refuse,
    });
  });
