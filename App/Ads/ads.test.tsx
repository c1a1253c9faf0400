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

// Stands for the ad of a phone: a test tells what becomes of its request.
jest.mock('@/Platform/Ads/ads', () => {
  const { View } = jest.requireActual('react-native');
  const Ad = (props: object) => <View testID="ad" {...props} />;
  return { BannerAd: Ad, InterstitialAd: Ad };
});

// It is no view of the app: what hides those below it from a screen reader says nothing of it.
const adAnywhere = ['ad', { includeHiddenElements: true }] as const;
const ad = () => screen.queryByTestId(...adAnywhere);
const adSays = (event: string, ...details: unknown[]) =>
  fireEvent(screen.getByTestId(...adAnywhere), event, ...details);

async function show(content: ReactNode, splashAdControl = {}) {
  const appConfig = {
    ...DefaultAppConfig,
    advertisementText: '广告',
    splashAdControl: { ...DefaultAppConfig.splashAdControl, ...splashAdControl },
  };
  let state = { app: AppStateRecord({ appConfig }) };
  const actions: Action[] = [];
  const store = createStore((_, action: Action) => {
    actions.push(action);
    return state;
  });
  const withStore = (shown: ReactNode) => <Provider store={store}>{shown}</Provider>;
  const { rerender } = await render(withStore(content));
  const load = (settings: Parameters<typeof AppStateRecord>[0]) =>
    act(() => {
      state = { app: AppStateRecord(settings) };
      store.dispatch({ type: 'loaded' });
    });
  return { actions, load, showNow: (shown: ReactNode) => rerender(withStore(shown)) };
}

const slot = { adTag: '_lrec_1', sizes: [[300, 250]] as const };

/** Nothing drawn has a style: no height, no padding, no line. */
const takesNoRoom = () =>
  screen.root?.queryAll(({ props }) => props.style, { includeSelf: true }).length === 0;

test('a list ad has its room, its label and its line only once an ad has come', async () => {
  const tags = ['8', '', '9'].map((tagId) => ({ tagId }));
  await show(<AdListItem {...slot} placementId="2" channelId={19} tags={tags} />);
  expect(ad()?.props).toMatchObject({
    request: {
      adUnitId: '/123/news_app_lrec_1',
      customParams: { channelId: '19', issueId: '', tags: '8,9' },
    },
    sizes: [[300, 250]],
  });
  expect(screen.queryByText('广告')).toBeNull();
  await adSays('adLoaded', 300, 250);
  expect(screen.getByText('广告')).toBeOnTheScreen();
  expect(screen.root).toHaveStyle({ borderBottomWidth: 4 });
});

test('where no ad comes, a list has neither gap nor line', async () => {
  await show(<AdListItem {...slot} placementId="1" />);
  await adSays('adFailedToLoad');
  expect(takesNoRoom()).toBe(true);
});

test('a list ad that comes back into sight has the room it had, unless there is no ad now', async () => {
  const item = <AdListItem {...slot} placementId="3" />;
  const { showNow } = await show(item);
  await adSays('adLoaded', 300, 250);
  await showNow(null);
  await showNow(item);
  expect(screen.root).toHaveStyle({ minHeight: 28 + 250 + 32 + 4 });
  await adSays('adFailedToLoad');
  expect(takesNoRoom()).toBe(true);
});

function AdInText() {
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

test('a text has room for the tallest ad from the start and keeps it, until none comes', async () => {
  const { showNow } = await show(<AdInText />);
  const hasRoom = (minHeight: number) => expect(screen.root).toHaveStyle({ minHeight });
  hasRoom(28 + 250 + 32);
  await adSays('adLoaded', 300, 100);
  hasRoom(28 + 250 + 32);
  const showNext = async () => {
    await showNow(null);
    await showNow(<AdInText />);
  };
  await showNext();
  hasRoom(28 + 250 + 32);
  await adSays('adFailedToLoad');
  hasRoom(0);
  await showNext();
  hasRoom(0);
});

test('an ad that stands outlives a refresh that brings none', async () => {
  await show(<AdListItem {...slot} placementId="1" />);
  await adSays('adLoaded', 300, 250);
  await adSays('adFailedToLoad');
  expect(ad()).toBeOnTheScreen();
});

test('a gallery asks the unit in reserve, then shows an ad of the house', async () => {
  const onAdLoaded = jest.fn();
  await show(<BannerAdWithText {...slot} onAdLoaded={onAdLoaded} />);
  await adSays('adFailedToLoad');
  expect(ad()?.props.request.adUnitId).toBe('/123/news_app_Default_lrec_1');
  await adSays('adFailedToLoad');
  expect(ad()).toBeNull();
  expect(
    screen.root?.queryAll(({ props }) => props.source === Images.defaultAd.size300x250),
  ).toHaveLength(1);
  // With the room above and that of the label below.
  expect(onAdLoaded).toHaveBeenCalledWith(300, 28 + 250 + 32);
});

test.each([
  ['zabro://article?id=7', true],
  ['https://www.example.com/', true],
  ['javascript:alert(1)', false],
  ['file:///etc/hosts', false],
  ['intent://x#Intent;end', false],
  ['', false],
])('an ad that asks to open "%s" is followed: %s', async (link, isFollowed) => {
  const { actions } = await show(<AdListItem {...slot} placementId="1" />);
  await adSays('appEvent', { name: 'action', info: JSON.stringify({ link }) });
  const followed = actions.filter(
    ({ type }) => type === NavigationActions.navigateToDeeplinkScreen.type,
  );
  expect(followed).toMatchObject(isFollowed ? [{ url: link }] : []);
});

test.each([
  {},
  { name: 'action' },
  { name: 'action', info: '{"link":' },
  { name: 'action', info: 'null' },
  { name: 'action', info: '{"link":{"a":1}}' },
])('an ad that says %j changes nothing', async (event) => {
  const { actions } = await show(<AdListItem {...slot} placementId="1" />);
  const before = actions.length;
  await adSays('appEvent', event);
  expect(actions).toHaveLength(before);
});

describe('the ad at the start', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
  });
  afterEach(() => {
    jest.useRealTimers();
    jest.restoreAllMocks();
  });

  const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
  const tracked = () => jest.mocked(Tracker.trackEvent).mock.calls.map(([, action]) => action);
  const isBusy = () => screen.toJSON() !== null;

  test('is shown when it comes in time, over the spinner, until the reader closes it', async () => {
    await show(<SplashAd isEnabled />);
    await pass(1900);
    expect(isBusy()).toBe(true);
    // An iPhone takes no modal away over which the ad lies, and a link may end both.
    expect(screen.container.queryAll(({ type }) => type === 'Modal').length).toBe(0);
    await adSays('adLoaded');
    await adSays('adOpened');
    await pass(60_000);
    expect(ad()).toBeOnTheScreen();
    await adSays('adClosed');
    expect(isBusy()).toBe(false);
    expect(tracked()).toEqual(['SplashShowSuccess']);
  });

  test('is given up after 2 s', async () => {
    await show(<SplashAd isEnabled />);
    await pass(2000);
    expect(isBusy()).toBe(false);
    expect(tracked()).toEqual(['SplashTimeout']);
  });

  test('keeps to the settings that it began with', async () => {
    const { load } = await show(<SplashAd isEnabled />);
    await pass(1900);
    const splashAdControl = { ...DefaultAppConfig.splashAdControl, loadingSpinnerTime: 9000 };
    await load({
      adConfig: { SPLASH: { adTag: '_splashad_2' } },
      appConfig: { ...DefaultAppConfig, splashAdControl },
    });
    expect(ad()?.props.request.adUnitId).toBe('/123/news_app_splashad_1');
    await pass(100);
    expect(isBusy()).toBe(false);
  });

  test('leaves no spinner when it has come and cannot be shown', async () => {
    await show(<SplashAd isEnabled />);
    await adSays('adLoaded');
    await adSays('adFailedToLoad');
    expect(isBusy()).toBe(false);
    expect(tracked()).toEqual(['SplashFailed']);
  });

  test('gives way to a link that the reader follows, and does not come back', async () => {
    const { showNow } = await show(<SplashAd isEnabled={false} />);
    expect(isBusy()).toBe(false);
    await showNow(<SplashAd isEnabled />);
    expect(isBusy()).toBe(true);
    await showNow(<SplashAd isEnabled={false} />);
    expect(isBusy()).toBe(false);
    expect(tracked()).toEqual([]);
  });

  test('has no time limit without a spinner', async () => {
    await show(<SplashAd isEnabled />, { enableLoadingSpinner: false });
    await pass(10_000);
    await adSays('adOpened');
    expect(tracked()).toEqual(['SplashShowSuccess']);
  });
});

test('a channel has its ad once the reader has stayed for 2 s', async () => {
  jest.useFakeTimers();
  const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
  const finance = { channelId: 'finance', channelName: '财经' };
  const sports = { channelId: 'sports', channelName: '体育' };
  const { showNow } = await show(<ChannelSplashAd channel={finance} />, {
    enableInSwitchChannel: true,
  });
  await pass(1900);
  await showNow(<ChannelSplashAd channel={sports} />);
  await pass(1900);
  expect(ad()).toBeNull();
  await pass(100);
  expect(ad()?.props.request.customParams).toMatchObject(sports);
  await adSays('adFailedToLoad');
  await showNow(<ChannelSplashAd channel={{ ...sports }} />);
  await pass(2000);
  expect(ad()).toBeNull();
  await showNow(<ChannelSplashAd channel={finance} />);
  await pass(2000);
  expect(ad()).not.toBeNull();
  jest.useRealTimers();
});
