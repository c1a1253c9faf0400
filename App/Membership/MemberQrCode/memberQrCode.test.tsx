/*
 * Tests the QR code screen together with the real store and sagas, against a fake server and a
 * mocked feed subscription. `renderQrCode` signs in a member, provides a feed token and waits for
 * the first code. The tests then move the fake clock, change the network state or call the
 * callback that the screen gave to `subscribeToFeed`. They check the visible code, the refresh
 * button and the recorded actions.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { SessionActions } from '@/Account';
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { TokenActions } from '@/Backend/TokenRedux';
import { reset } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { subscribeToFeed } from '@/Notifications';
import { features } from '@/Shell/features';
import type { Action } from '@/Store/action';
import { pickSlices, startApp } from '@/Store/startApp';
import { userTimeBasedQrCodeSagas } from './UserTimeBasedQrCodeSaga';
import { UserTimeBasedQrCodeScreen } from './UserTimeBasedQrCodeScreen';

jest.mock('@/Notifications/activityFeed', () => ({
  ...jest.requireActual('@/Notifications/activityFeed'),
  subscribeToFeed: jest.fn(),
}));

jest.mock('@/Navigation/useNavigation', () => ({
  ...jest.requireActual('@/Navigation/useNavigation'),
  // The tested screen has the route key "code". It is focused while `currentRouteKey` has the same
  // value, and covered when `focusScreen` sets another one, such as "article".
  useScreen: () => ({ key: 'code' }),
}));

const unsubscribe = jest.fn();
beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers();
  // Clears the recorded calls, so that each test counts its subscriptions from zero.
  jest.clearAllMocks();
  jest.mocked(subscribeToFeed).mockReturnValue(unsubscribe);
});
afterEach(() => jest.useRealTimers());

/**
 * The async variant also lets pending promises settle. So `advanceTime(0)` completes a response
 * without using up any of the countdown.
 */
const advanceTime = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

/** Renders the QR code of member 7. The server returns the codes "1", "2" and so on. */
async function renderQrCode() {
  let codes = 0;
  const server = createFakeServer(() => {
    codes += 1;
    return { body: { data: { token: codes, qrCodeDataUri: `data:${codes}`, secToExpire: 60 } } };
  });
  const app = await startApp(pickSlices(...features), { sagas: userTimeBasedQrCodeSagas });
  app.dispatch(SessionActions.loginSuccess({ account_id: 7 }));
  const currency = { transactionNotiFeedToken: 'notices' };
  // The hook needs both a member and a feed token to subscribe. With both in the store before the
  // first render, it subscribes at once and requests no token.
  app.dispatch(TokenActions.generateTokensSuccess({ currency }));
  await render(
    <Provider store={app}>
      <UserTimeBasedQrCodeScreen />
    </Provider>,
  );
  await advanceTime(0);
  const dispatch = (action: Action) => act(() => void app.dispatch(action));
  const focusScreen = (currentRouteKey: string) =>
    dispatch(
      NavigationActions.navigationChanged({ ...app.getState().navigation, currentRouteKey }),
    );
  await focusScreen('code');
  return {
    actions: app.actions,
    server,
    dispatch,
    focusScreen,
    setIsConnected: (isConnected: boolean) =>
      dispatch(NetworkStateActions.updateIsConnected(isConnected)),
    /** The code's image, its opacity, and whether the refresh button is enabled. */
    getShownCode() {
      const { source, style } = screen.getByTestId('user-time-based-qr-code').props;
      // The style is an array whose second entry is `false` while the code is valid.
      // `Object.assign` ignores that entry, so the opacity falls back to 1. For an expired code
      // the later style wins with 0.1.
      const { opacity = 1 } = Object.assign({}, ...[style].flat());
      const button = screen.getByRole('button', { name: '更新二维码' });
      return [source?.uri, opacity, !button.props.accessibilityState?.disabled];
    },
  };
}

test('an expired code can be replaced by a new one', async () => {
  const { server, getShownCode } = await renderQrCode();
  await advanceTime(59);
  expect(screen.getByText('有效时间 1秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 1, false]);
  // The 60th second ends the countdown. This fades the image and enables the button, but the old
  // code remains until the user refreshes.
  await advanceTime(1);
  expect(screen.getByText('时限已过，请更新二维码')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, true]);
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  expect(screen.getByText('有效时间 60秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:2', 1, false]);

  // The server returns the same code again, because the code has not expired on the server yet.
  server.respond = () => ({
    body: { data: { token: 2, qrCodeDataUri: 'data:2', secToExpire: 3 } },
  });
  await advanceTime(60);
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  // The countdown has the same key as before, but it was unmounted when the code expired. So it
  // starts again, from 3.
  expect(screen.getByText('有效时间 3秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:2', 1, false]);
});

test('offline the code is invalid, and after reconnecting a new one can be requested', async () => {
  const { setIsConnected, getShownCode } = await renderQrCode();
  await setIsConnected(false);
  expect(screen.getByText('没有网络连线')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, false]);
  // No time has passed since the code loaded, so its countdown had not run out. The reconnect
  // alone expires it.
  await setIsConnected(true);
  expect(screen.getByText('时限已过，请更新二维码')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, true]);
});

test('an error replaces the code, and the user can retry', async () => {
  const { server, getShownCode } = await renderQrCode();
  await advanceTime(60);
  server.respond = () => ({ status: 400, body: { errors: [6003] } });
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  expect(screen.getByText('请绑定手机启动积分功能')).toBeOnTheScreen();
  // The failure removes the image but doesn't make the code valid again, so the opacity stays at
  // 0.1. The button is enabled because there is a problem and the device is online.
  expect(getShownCode()).toEqual([undefined, 0.1, true]);
});

const notification = { verb: 'pay', isSuccess: true, amount: 150, actor: 8, targetAccountId: 7 };
/**
 * The ids arrive as the numbers 8 and 7, and the parser turns them into text.
 */
const params = { amount: 150, skipRequestOnMount: true, actor: '8', targetAccountId: '7' } as const;

test.each([
  { activities: [notification], result: 'PayPointScanResultScreen' as const },
  {
    activities: [{ ...notification, verb: 'collect' }],
    result: 'CollectPointScanResultScreen' as const,
  },
  { activities: [{ ...notification, isSuccess: false }], result: undefined },
  { activities: [{ ...notification, amount: 0 }], result: undefined },
  { activities: [], result: undefined },
])('the notifications $activities open $result', async ({ activities, result }) => {
  const { actions } = await renderQrCode();
  // The first call holds the feed and the callback. The default `[]` turns a missing subscription
  // into a failed expectation instead of a destructuring error.
  const [[feed, notify] = []] = jest.mocked(subscribeToFeed).mock.calls;
  expect(feed).toEqual({ feed: 'transactionNoti', accountId: '7', token: 'notices' });
  await act(() => notify?.(activities));
  const home = { routeName: 'MyMembershipPoint', params: undefined } as const;
  // Without a result the list must be empty: a failed transaction, an amount of 0 or an empty list
  // must not navigate.
  expect(actions.filter(({ type }) => type === reset.type)).toEqual(
    result ? [reset([home, { routeName: result, params }])] : [],
  );
});

test('while another screen covers the code, the result opens only after the user returns', async () => {
  const { actions, focusScreen } = await renderQrCode();
  const countOpenedResults = () => actions.filter(({ type }) => type === reset.type).length;
  await focusScreen('article');
  const [[, notify] = []] = jest.mocked(subscribeToFeed).mock.calls;
  await act(() => notify?.([notification]));
  // The hook keeps the result in its state while the screen is covered, and dispatches it when the
  // focus returns.
  expect(countOpenedResults()).toBe(0);
  await focusScreen('code');
  expect(countOpenedResults()).toBe(1);
});

test('if the feed token is missing, requests it repeatedly until it can subscribe', async () => {
  const { actions, dispatch } = await renderQrCode();
  const getTokenRequests = () =>
    actions.filter(({ type }) => type === TokenActions.generateTokensRequest.type);
  // Each failure leaves the hook without a usable token, and one more request must follow within
  // 60 seconds. So the total grows from 1 to 3.
  for (const times of [1, 2, 3]) {
    await dispatch(TokenActions.generateTokensFailure('down'));
    await advanceTime(60);
    expect(getTokenRequests()).toHaveLength(times);
  }
  const currency = { transactionNotiFeedToken: 'renewed' };
  await dispatch(TokenActions.generateTokensSuccess({ currency }));
  // An hour without another request shows that the retries stop once there is a token.
  await advanceTime(3600);
  expect(getTokenRequests()).toHaveLength(3);
  expect(jest.mocked(subscribeToFeed).mock.lastCall?.[0].token).toBe('renewed');
});

test('signing out as a member removes the code and unsubscribes, the end of the SSO session does not', async () => {
  const { dispatch, server, getShownCode } = await renderQrCode();
  // Delay the next response, so that the member signs out while a new QR code is loading.
  let sendResponse = () => {};
  // Keep the original handler, because the delayed one replaces it on the server and still has to
  // call it.
  const respond = server.respond;
  server.respond = async (request) => {
    await new Promise<void>((resolve) => {
      sendResponse = resolve;
    });
    return respond(request);
  };
  await advanceTime(60);
  await fireEvent.press(screen.getByText('更新二维码'));
  await dispatch({ type: 'AUTH_LOGOUT' });
  // This one call comes from the refresh, which replaces the subscription. `AUTH_LOGOUT` adds
  // none. `LOGOUT_SUCCESS` then ends the second subscription, which makes two calls.
  expect(unsubscribe).toHaveBeenCalledTimes(1);
  await dispatch({ type: 'LOGOUT_SUCCESS' });
  // The response arrives after the logout has cancelled the saga, so it must not bring a code
  // back.
  sendResponse();
  await advanceTime(0);
  // The cleared slice is no longer fetching and has no problem. The expiry hook therefore drops
  // the expired mark, and the opacity is 1. The button stays disabled since the refresh.
  expect(getShownCode()).toEqual([undefined, 1, false]);
  expect(subscribeToFeed).toHaveBeenCalledTimes(2);
  expect(unsubscribe).toHaveBeenCalledTimes(2);
});
