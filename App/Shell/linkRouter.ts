import { isLoggedIn } from '@/Account/AuthSelectors';
import { isLoggedIn as isMember } from '@/Account/SessionUtils';
import {
  domainDeeplinkWebviewSelector,
  domainExternalSelector,
} from '@/Backend/AppConfigSelectors';
import { AppActions } from '@/Backend/AppRedux';
import { waitAppConfigIsLoaded } from '@/Backend/waitAppConfigIsLoaded';
import { menuItemsSelector } from '@/Home/HomeSelectors';
import { ServiceMenuActions } from '@/Home/ServiceMenuRedux';
import {
  type HomeRoute,
  isBranchUrl,
  isHomeRoute,
  isHttpProtocol,
  isInDomainList,
  isRepeatingDeepLink,
  parseDeepLink,
  parseLink,
} from '@/Links';
import { navigate, navigateToRoute } from '@/Navigation/actions';
import type { NavigationActions } from '@/Navigation/NavigationRedux';
import { goHomeWithAction } from '@/Navigation/NavigationSagas';
import { DO_NOTHING_ROUTE, isBottomTabRoute, type Route } from '@/Navigation/route';
import { resolveAttributionLink } from '@/Platform/attribution';
import { openURL } from '@/Platform/links';
import type { ActionOf } from '@/Store/action';
import { call, delay, put, race, type Steps, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { channelOfLink } from './channelOfLink';
import { menuAnswered } from './menuAnswered';

/** How long a link waits for the configuration that the start still fetches. */
const PATIENCE = 10_000;

type Opening = ReturnType<typeof navigateToRoute> | undefined;

/** Brings the reader to where a link leads. */
export function* followLink({
  url,
}: ActionOf<typeof NavigationActions.navigateToDeeplinkScreen>): Steps {
  const isWebLink = isHttpProtocol(url);
  if (isWebLink && isBranchUrl(url)) return resolveAttributionLink(url);
  const isForeign = isInDomainList(yield* select(domainExternalSelector), url);
  if (isWebLink && isForeign) return yield* call(openURL, url);

  const route = parseDeepLink(url, yield* select(couponAccess));
  if (!route) {
    const page = openingOfPage(url);
    if (page) yield* put(page);
    return;
  }
  const lastLink = yield* select((state) => state.app.lastDeepLink);
  if (route === DO_NOTHING_ROUTE || isRepeatingDeepLink(url, lastLink)) return;

  const opening = yield* openingOf(route);
  if (!opening && isHomeRoute(route)) return;
  if (opening && isBottomTabRoute(opening.routeName)) yield* goHomeWithAction({ action: opening });
  else if (opening) yield* put(opening);
  yield* put(AppActions.setLastDeepLink(url));
}

const couponAccess = (state: StoreState) => ({
  isEnabled: state.app.appConfig.coupon?.home?.v2?.enabled === true,
  isLoggedIn: isMember(state.session),
});

/** Scripts, files and the like never get into the web view. */
const openingOfPage = (url: string): Opening =>
  isHttpProtocol(url) ? navigate('WebView', { url }) : undefined;

function* openingOf(route: Route): Steps<Opening> {
  if (isHomeRoute(route)) return yield* openingOfChannel(route);
  const find = finders.get(route.routeName);
  return find ? yield* find(route) : navigateToRoute(route);
}

/** Routes that links name in their own way, or that are not for everybody. */
const finders = new Map<string, (route: Route) => Steps<Opening>>([
  ['Profile', afterSignIn],
  ['MyTicketOrdersScreen', afterSignIn],
  ['MyMembershipPoint', afterSignIn],
  ['Service', openingOfService],
  ['ActivityScreen', openingOfCategory],
  ['WebView', openingOfAllowedPage],
  ['Tester', becomeTester],
]);

function* openingOfChannel({ params }: HomeRoute): Steps<Opening> {
  yield* menuAnswered();
  const targetTab = channelOfLink(params, yield* select(menuItemsSelector));
  if (targetTab === -1) return openingOfPage(params.targetLink ?? '');
  return navigate('Tabbar1', { targetTab, timestamp: params.timestamp });
}

function* afterSignIn(route: Route): Steps<Opening> {
  const opening = navigateToRoute(route);
  const isSignedIn = yield* select(({ auth, session }) => isLoggedIn(auth) || isMember(session));
  return isSignedIn ? opening : navigate('Auth', { successAction: opening });
}

function* openingOfService({ params }: Route): Steps<Opening> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ title }) => title === params?.targetServiceItem);
  if (!service) return undefined;
  const categoryId = parseLink(service.url)?.query.id;
  return categoryId
    ? navigate('ActivityScreen', { categoryId, name: service.title })
    : openingOfPage(service.url);
}

function* openingOfCategory({ params }: Route): Steps<Opening> {
  const services = yield* select((state) => state.serviceMenu.menuItems);
  const service = services.find(({ url }) => parseLink(url)?.query.id === params?.categoryId);
  return (
    service &&
    navigate('ActivityScreen', { categoryId: String(params?.categoryId), name: service.title })
  );
}

/** Anybody can write a link of the app's own scheme; the publisher says which pages it may show. */
function* openingOfAllowedPage({ params }: Route): Steps<Opening> {
  yield* race({ loaded: waitAppConfigIsLoaded(), enough: delay(PATIENCE) });
  const url = String(params?.url);
  const allowed = yield* select(domainDeeplinkWebviewSelector);
  return isInDomainList(allowed, url) ? openingOfPage(url) : undefined;
}

function* becomeTester({ params }: Route): Steps<Opening> {
  yield* put(AppActions.setTesterKey(String(params?.key)));
  yield* put(ServiceMenuActions.serviceMenuRequest());
  return undefined;
}
