/*
 * Tests the ad components together with a Redux store, while the native ads are replaced by plain
 * views. Each test renders through `show`, then plays the part of the ad server by firing events
 * such as `adLoaded` or `adFailedToLoad` at the mocked ad. It then checks the layout, the recorded
 * store actions or the tracked events. The splash and channel ads also depend on delays, so those
 * tests run on fake timers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { Tracker } from '@/Analytics/Tracker';
import { AppStateRecord } from '@/Backend/AppRedux';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { Action } from '@/Store/action';
import { Images } from '@/Themes/Images';
import { AdListItem } from './AdListItem';
import { BannerAdWithText } from './BannerAdWithText';
import { ChannelSplashAd } from './ChannelSplashAd';
import { SplashAd } from './SplashAd';
import { useAdPlaceholder } from './useAdPlaceholder';

// Mocks the ads, so that the tests can fire their events.
jest.mock('@/Platform/Ads/ads', () => {
  // Jest moves this mock above the imports, so the factory has to fetch `View` itself. The mocked
  // ad passes on all its props, which lets the tests read `request` and call the `onAd…` handlers.
  const { View } = jest.requireActual('react-native');
  const Ad = (props: object) => <View testID="ad" {...props} />;
  return { BannerAd: Ad, InterstitialAd: Ad };
});

// Search hidden views too, because the mocked ad may be in a view that is hidden from screen readers.
const adQuery = ['ad', { includeHiddenElements: true }] as const;
const ad = () => screen.queryByTestId(...adQuery);
const fireAdEvent = (event: string, ...details: unknown[]) =>
  fireEvent(screen.getByTestId(...adQuery), event, ...details);

/**
 * Renders the content with a label for ads in the app config. Use `splashAdControl` to override
 * single splash ad settings. The returned `rerender` keeps the same store, and `actions` grows as
 * the components dispatch.
 */
async function show(content: ReactNode, splashAdControl = {}) {
  const appConfig = {
    ...DefaultAppConfig,
    advertisementText: '广告',
    splashAdControl: { ...DefaultAppConfig.splashAdControl, ...splashAdControl },
  };
  let state = { app: AppStateRecord({ appConfig }) };
  const actions: Action[] = [];
  // This reducer ignores its previous state and returns the variable, so `load` can swap the whole
  // state.
  const store = createStore((_, action: Action) => {
    actions.push(action);
    return state;
  });
  const withStore = (element: ReactNode) => <Provider store={store}>{element}</Provider>;
  const { rerender } = await render(withStore(content));
  const load = (settings: Parameters<typeof AppStateRecord>[0]) =>
    act(() => {
      state = { app: AppStateRecord(settings) };
      // Changing the variable alone would notify nobody. The dispatch makes the store pick up the
      // new state and tell its subscribers.
      store.dispatch({ type: 'loaded' });
    });
  return { actions, load, rerender: (element: ReactNode) => rerender(withStore(element)) };
}

const slot = { adTag: '_lrec_1', sizes: [[300, 250]] as const };

/** True if no view has a style, so there is no height, padding or border. */
const takesNoSpace = () =>
  screen.root?.queryAll(({ props }) => props.style, { includeSelf: true }).length === 0;

test('a list ad has its space, label and separator once it has loaded', async () => {
  const tags = ['8', '', '9'].map((tagId) => ({ tagId }));
  await show(<AdListItem {...slot} placementId="2" channelId={19} tags={tags} />);
  // The numeric channel id arrives as a string, because the ad server parameters must be strings.
  expect(ad()?.props).toMatchObject({
    request: {
      adUnitId: '/123/news_app_lrec_1',
      customParams: { channelId: '19', issueId: '', tags: '8,9' },
    },
    sizes: [[300, 250]],
  });
  expect(screen.queryByText('广告')).toBeNull();
  await fireAdEvent('adLoaded', 300, 250);
  expect(screen.getByText('广告')).toBeOnTheScreen();
  expect(screen.root).toHaveStyle({ borderBottomWidth: 4 });
});

test('if no ad loads, the list has no gap and no separator', async () => {
  await show(<AdListItem {...slot} placementId="1" />);
  // List ads skip the fallback, so there is only one ad unit and the first failure is final.
  await fireAdEvent('adFailedToLoad');
  expect(takesNoSpace()).toBe(true);
});

test('a remounted list ad reserves its last height until the request fails', async () => {
  const item = <AdListItem {...slot} placementId="3" />;
  const { rerender } = await show(item);
  await fireAdEvent('adLoaded', 300, 250);
  // Unmounting discards the component's state, so the height below can only come from what was
  // stored for the placement.
  await rerender(null);
  await rerender(item);
  // The sum is the padding and the ad, plus 4 for the separator: 314.
  expect(screen.root).toHaveStyle({ minHeight: 28 + 250 + 32 + 4 });
  await fireAdEvent('adFailedToLoad');
  expect(takesNoSpace()).toBe(true);
});

function AdInText() {
  // Nothing is stored for this placement at first, so the room comes from the tallest of these
  // sizes: 250 and 60 of padding make 310.
  const { minHeight, setHeight, collapse } = useAdPlaceholder('text', [
    [300, 100],
    [300, 250],
  ]);
  return (
    <View style={{ minHeight }}>
      <BannerAdWithText
        {...slot}
        skipFallbackAd
        onAdLoaded={(_, height) => setHeight(height)}
        onNoAd={collapse}
      />
    </View>
  );
}

test('an article reserves space for the tallest ad until no ad loads', async () => {
  const { rerender } = await show(<AdInText />);
  const expectMinHeight = (minHeight: number) => expect(screen.root).toHaveStyle({ minHeight });
  expectMinHeight(28 + 250 + 32);
  await fireAdEvent('adLoaded', 300, 100);
  // The loaded ad needs only 160, but the reserved room doesn't shrink, so the text below it stays
  // where it is.
  expectMinHeight(28 + 250 + 32);
  const remount = async () => {
    await rerender(null);
    await rerender(<AdInText />);
  };
  await remount();
  expectMinHeight(28 + 250 + 32);
  await fireAdEvent('adFailedToLoad');
  expectMinHeight(0);
  await remount();
  // The failure is remembered, so the next mount doesn't reserve the 310 again.
  expectMinHeight(0);
});

test('a visible ad stays if its refresh fails', async () => {
  await show(<AdListItem {...slot} placementId="1" />);
  await fireAdEvent('adLoaded', 300, 250);
  // After a successful load, `BannerAdView` ignores failures. If it counted this one, it would run
  // out of ad units and remove the visible ad.
  await fireAdEvent('adFailedToLoad');
  expect(ad()).toBeOnTheScreen();
});

test("a gallery requests the fallback ad unit, then shows one of the publisher's own ads", async () => {
  const onAdLoaded = jest.fn();
  await show(<BannerAdWithText {...slot} onAdLoaded={onAdLoaded} />);
  await fireAdEvent('adFailedToLoad');
  // Without `skipFallbackAd` there are two ad units, and each failure moves on to the next. After
  // the second, the image with exactly the requested size is used.
  expect(ad()?.props.request.adUnitId).toBe('/123/news_app_Default_lrec_1');
  await fireAdEvent('adFailedToLoad');
  expect(ad()).toBeNull();
  expect(
    screen.root?.queryAll(({ props }) => props.source === Images.defaultAd.size300x250),
  ).toHaveLength(1);
  // The reported height includes the padding and the label.
  expect(onAdLoaded).toHaveBeenCalledWith(300, 28 + 250 + 32);
});

test.each([
  ['zabro://article?id=7', true],
  ['https://www.example.com/', true],
  ['javascript:alert(1)', false],
  ['file:///etc/hosts', false],
  ['intent://x#Intent;end', false],
  ['', false],
])('an ad opens the link "%s": %s', async (link, isOpened) => {
  const { actions } = await show(<AdListItem {...slot} placementId="1" />);
  // The ad sends its details as JSON text inside the event, so the link has to be parsed before
  // its scheme can be checked.
  await fireAdEvent('appEvent', { name: 'action', info: JSON.stringify({ link }) });
  const openedLinks = actions.filter(
    ({ type }) => type === NavigationActions.navigateToDeeplinkScreen.type,
  );
  expect(openedLinks).toMatchObject(isOpened ? [{ url: link }] : []);
});

// The cases are a missing name, missing details, cut-off JSON, JSON that is null and a link that
// isn't a string. None of them may throw or dispatch anything.
test.each([
  {},
  { name: 'action' },
  { name: 'action', info: '{"link":' },
  { name: 'action', info: 'null' },
  { name: 'action', info: '{"link":{"a":1}}' },
])('the ad event %j is ignored', async (event) => {
  const { actions } = await show(<AdListItem {...slot} placementId="1" />);
  // Redux dispatches an action of its own when the store is created, so the list isn't empty here.
  const before = actions.length;
  await fireAdEvent('appEvent', event);
  expect(actions).toHaveLength(before);
});

describe('the splash ad', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
  });
  afterEach(() => {
    jest.useRealTimers();
    jest.restoreAllMocks();
  });

  // Runs inside `act`, so that state changes made by the timers are rendered before the test goes
  // on.
  const advanceTime = (milliseconds: number) =>
    act(() => jest.advanceTimersByTimeAsync(milliseconds));
  const tracked = () => jest.mocked(Tracker.trackEvent).mock.calls.map(([, action]) => action);
  // True while anything is rendered, whether spinner or ad. A splash ad that has ended renders
  // nothing.
  const isLoading = () => screen.toJSON() !== null;

  test('is shown on top of the spinner until the user closes it', async () => {
    await show(<SplashAd isEnabled />);
    await advanceTime(1900);
    expect(isLoading()).toBe(true);
    // The spinner must not be in a modal, because iOS can't dismiss a modal while an ad covers it.
    expect(screen.container.queryAll(({ type }) => type === 'Modal').length).toBe(0);
    await fireAdEvent('adLoaded');
    await fireAdEvent('adOpened');
    // Loading stops the timeout of 2 s, so even a minute later the ad is still open.
    await advanceTime(60_000);
    expect(ad()).toBeOnTheScreen();
    await fireAdEvent('adClosed');
    expect(isLoading()).toBe(false);
    // Closing the ad isn't tracked, so only the display is reported.
    expect(tracked()).toEqual(['SplashShowSuccess']);
  });

  test('is cancelled after 2 s', async () => {
    await show(<SplashAd isEnabled />);
    await advanceTime(2000);
    expect(isLoading()).toBe(false);
    expect(tracked()).toEqual(['SplashTimeout']);
  });

  test('ignores settings that change while it loads', async () => {
    const { load } = await show(<SplashAd isEnabled />);
    await advanceTime(1900);
    const splashAdControl = { ...DefaultAppConfig.splashAdControl, loadingSpinnerTime: 9000 };
    await load({
      adConfig: { SPLASH: { adTag: '_splashad_2' } },
      appConfig: { ...DefaultAppConfig, splashAdControl },
    });
    expect(ad()?.props.request.adUnitId).toBe('/123/news_app_splashad_1');
    // The total is now 2000 ms, the limit that applied at the start. With the new limit of 9000 ms
    // the ad would still be loading.
    await advanceTime(100);
    expect(isLoading()).toBe(false);
  });

  test('hides the spinner if the loaded ad cannot be shown', async () => {
    await show(<SplashAd isEnabled />);
    await fireAdEvent('adLoaded');
    // The timeout has already been stopped by the load, so only this event can end the ad and
    // remove the spinner.
    await fireAdEvent('adFailedToLoad');
    expect(isLoading()).toBe(false);
    expect(tracked()).toEqual(['SplashFailed']);
  });

  test('is cancelled when `isEnabled` becomes false', async () => {
    const { rerender } = await show(<SplashAd isEnabled={false} />);
    expect(isLoading()).toBe(false);
    await rerender(<SplashAd isEnabled />);
    expect(isLoading()).toBe(true);
    await rerender(<SplashAd isEnabled={false} />);
    expect(isLoading()).toBe(false);
    // Unmounting is not an outcome: the timer is cleared and `onEnd` isn't called, so nothing is
    // tracked.
    expect(tracked()).toEqual([]);
  });

  test('has no timeout without a spinner', async () => {
    await show(<SplashAd isEnabled />, { enableLoadingSpinner: false });
    // Far beyond the usual 2 s, but without a spinner no timer is started, so the ad can still
    // open.
    await advanceTime(10_000);
    await fireAdEvent('adOpened');
    expect(tracked()).toEqual(['SplashShowSuccess']);
  });
});

// The channel id is the key of the delayed ad, so a switch discards the old timer and starts a new
// one.
test('a channel ad loads after the user has stayed on the channel for 2 s', async () => {
  jest.useFakeTimers();
  const advanceTime = (milliseconds: number) =>
    act(() => jest.advanceTimersByTimeAsync(milliseconds));
  const finance = { channelId: 'finance', channelName: '财经' };
  const sports = { channelId: 'sports', channelName: '体育' };
  const { rerender } = await show(<ChannelSplashAd channel={finance} />, {
    enableInSwitchChannel: true,
  });
  await advanceTime(1900);
  await rerender(<ChannelSplashAd channel={sports} />);
  // 3800 ms have passed in total, but only 1900 of them on this channel, so no ad is due yet.
  await advanceTime(1900);
  expect(ad()).toBeNull();
  await advanceTime(100);
  expect(ad()?.props.request.customParams).toMatchObject(sports);
  await fireAdEvent('adFailedToLoad');
  // A new object with the same id keeps the key, so the ended ad isn't requested again.
  await rerender(<ChannelSplashAd channel={{ ...sports }} />);
  await advanceTime(2000);
  expect(ad()).toBeNull();
  // Going back to an earlier channel counts as a switch, so its ad loads after another 2 s.
  await rerender(<ChannelSplashAd channel={finance} />);
  await advanceTime(2000);
  expect(ad()).not.toBeNull();
  jest.useRealTimers();
});
