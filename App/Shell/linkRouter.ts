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
import { channelOfLink } from './channelOfLink';
import { menuAnswered, menuRenewed } from './menuAnswered';
import { RunActions } from './RunRedux';

/** How long a link waits for the configuration that the start still fetches. */
const PATIENCE = 10_000;

type Opening = ReturnType<typeof navigateToRoute> | undefined;

/** Of several links only the last one is followed, whether it came from outside or was tapped here. */
export const linkSagas = [
  takeEvery(NavigationActions.navigateToDeeplinkScreen, ({ url }) =>
    put(RunActions.linkFollowed(withRoute(parseLink(url)))),
  ),
  takeLatest(RunActions.linkFollowed, followLink),
];

/** Brings the reader to where a link leads. */
function* followLink({ link }: ActionOf<typeof RunActions.linkFollowed>): SagaGenerator {
  if (isBranchUrl(link)) return resolveAttributionLink(link.href);
  const isForeign = isInDomainList(yield* select(domainExternalSelector), link);
  if (isForeign || isPhoneOrMailLink(link)) return yield* call(openURL, link.href);

  const { route } = link;
  if (!route) {
    const page = openingOfPage(link);
    if (page) yield* put(page);
    return;
  }
  const isRepetition = yield* select((state) => isLinkAlreadyOpen(state, link));
  // All channels are one screen: the reader may have gone on to another one.
  const isChannel = route.routeName === 'Tabbar1';
  if (route === DO_NOTHING_ROUTE || (isRepetition && !isChannel)) return;

  const screen = yield* select(({ navigation }) => navigation.currentRouteKey);
  const opening = yield* openingOf(route);
  if (!opening && isChannel) return;
  if (opening && isBottomTabRoute(opening.routeName)) {
    // It would close what he has opened while it was looked up.
    if (!(yield* select(({ navigation }) => isStillOnScreen(navigation, screen)))) return;
    yield* goHomeWithAction({ action: opening });
  } else if (opening) yield* put(opening);
  const screenKey = yield* select((state) => state.navigation.currentRouteKey);
  yield* put(AppActions.setLastDeepLink(link.originalUrl, screenKey));
}

/** The first start of all fetches it while the link is already there. */
function* configurationComes(): SagaGenerator {
  yield* race({ loaded: waitAppConfigIsLoaded(), enough: delay(PATIENCE) });
}

/** What needs a member offers to become one. */
const isHere = (state: StoreState) => !isGuest(state);

/** Scripts, files and the like never get into the web view. */
const openingOfPage = (page: Link): Opening =>
  isHttpProtocol(page) ? navigate('WebView', { url: page.href }) : undefined;

function* openingOf(route: LinkRoute): SagaGenerator<Opening> {
  switch (route.routeName) {
    case 'Do Nothing':
      return undefined;
    case 'Tabbar1':
      return yield* openingOfChannel(route.params);
    case 'Service':
      return yield* openingOfService(route.params.targetServiceItem);
    case 'ActivityScreen':
      return yield* openingOfCategory(route.params.categoryId);
    case 'WebView':
      return yield* openingOfAllowedPage(parseLink(route.params?.url ?? ''));
    case 'Tester':
      return yield* becomeTester(route.params.key);
    case 'Coupon':
      return yield* openingOfCoupon(route.params.path);
    default: {
      const { isForMembers, ...screen } = route;
      const opening = navigateToRoute(screen);
      return isForMembers ? yield* select(requireSignIn(opening, isHere)) : opening;
    }
  }
}

function* openingOfChannel(channel: ChannelParams): SagaGenerator<Opening> {
  yield* menuAnswered();
  const known = (yield* openingInMenu(channel)) ?? (yield* openingOfTarget(channel));
  if (known) return known;
  yield* menuRenewed();
  return yield* openingInMenu(channel);
}

function* openingInMenu({ timestamp, ...channel }: ChannelParams): SagaGenerator<Opening> {
  const channels = yield* select(menuItemsSelector);
  const targetTab = channelOfLink(channel, channels);
  const found = channels[targetTab];
  // By its name a new menu, which may come before Home has turned to it, still knows it.
  const targetMenuItem = encodeURI(found?.name ?? '');
  return found && navigate('Tabbar1', { targetTab, targetMenuItem, timestamp });
}

/** The page that a channel would show can also stand alone. */
function* openingOfTarget({ targetLink }: ChannelParams): SagaGenerator<Opening> {
  if (!targetLink) return undefined;
  const page = parseLink(targetLink);
  return isInternalLink(page) ? openingOfPage(page) : yield* openingOfAllowedPage(page);
}

function* openingOfService(name: string): SagaGenerator<Opening> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ title }) => title === name);
  if (!service) return undefined;
  const page = parseLink(service.url);
  return page.query.id
    ? navigate('ActivityScreen', { categoryId: page.query.id, name })
    : openingOfPage(page);
}

function* openingOfCategory(categoryId: string): SagaGenerator<Opening> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ url }) => parseLink(url).query.id === categoryId);
  return service && navigate('ActivityScreen', { categoryId, name: service.title });
}

function* openingOfCoupon(path: string): SagaGenerator<Opening> {
  yield* configurationComes();
  return yield* select(({ app, session }) =>
    parseCouponUrl(path, {
      isEnabled: app.appConfig.coupon?.home?.v2?.enabled === true,
      isMember: hasMemberSession(session),
    }),
  );
}

/** Anybody can write a link of the app's own scheme; the publisher says which pages it may show. */
function* openingOfAllowedPage(page: Link): SagaGenerator<Opening> {
  yield* configurationComes();
  const allowed = yield* select(domainDeeplinkWebviewSelector);
  return isInDomainList(allowed, page) ? openingOfPage(page) : undefined;
}

/** Changes what the device keeps: a link alone must not. */
function* becomeTester(key: string): SagaGenerator<undefined> {
  if (!(yield* call(isConfirmed, `${t('debug.debugModeTesterKey')}: ${key}`))) return;
  yield* put(AppActions.setTesterKey(key));
  yield* put(ServiceMenuActions.serviceMenuRequest());
}

const isConfirmed = (question: string) =>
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
