import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { SessionActions } from '@/Account';
import { fakeServer } from '@/Backend/fakeServer';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { TokenActions } from '@/Backend/TokenRedux';
import { reset } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { subscribeToFeed } from '@/Notifications';
import { features } from '@/Shell/features';
import type { Action } from '@/Store/action';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { userTimeBasedQrCodeSagas } from './UserTimeBasedQrCodeSaga';
import { UserTimeBasedQrCodeScreen } from './UserTimeBasedQrCodeScreen';

jest.mock('@/Notifications/activityFeed', () => ({
  ...jest.requireActual('@/Notifications/activityFeed'),
  subscribeToFeed: jest.fn(),
}));

jest.mock('@/Navigation/useNavigation', () => ({
  ...jest.requireActual('@/Navigation/useNavigation'),
  useScreen: () => ({ key: 'code' }),
}));

const unsubscribe = jest.fn();
beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.mocked(subscribeToFeed).mockReturnValue(unsubscribe);
});
afterEach(() => jest.useRealTimers());

const advanceTime = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

/** A member of account 7 looks at his code; the service names its codes "1", "2" … */
async function renderQrCode() {
  let codes = 0;
  const server = fakeServer(() => {
    codes += 1;
    return { body: { data: { token: codes, qrCodeDataUri: `data:${codes}`, secToExpire: 60 } } };
  });
  const app = await startApp(withSlicesOnly(...features), { sagas: userTimeBasedQrCodeSagas });
  app.dispatch(SessionActions.loginSuccess({ account_id: 7 }));
  const currency = { transactionNotiFeedToken: 'notices' };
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
    /** What the member sees of the code, and whether he can ask for another. */
    getShownCode() {
      const { source, style } = screen.getByTestId('user-time-based-qr-code').props;
      const { opacity = 1 } = Object.assign({}, ...[style].flat());
      const button = screen.getByRole('button', { name: '更新二维码' });
      return [source?.uri, opacity, !button.props.accessibilityState?.disabled];
    },
  };
}

test('a code runs out after its time, and another takes its place', async () => {
  const { server, getShownCode } = await renderQrCode();
  await advanceTime(59);
  expect(screen.getByText('有效时间 1秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 1, false]);
  await advanceTime(1);
  expect(screen.getByText('时限已过，请更新二维码')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, true]);
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  expect(screen.getByText('有效时间 60秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:2', 1, false]);

  // By the service's clock it is not over yet.
  server.respond = () => ({
    body: { data: { token: 2, qrCodeDataUri: 'data:2', secToExpire: 3 } },
  });
  await advanceTime(60);
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  expect(screen.getByText('有效时间 3秒')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:2', 1, false]);
});

test('without the network no code counts, and afterwards there is a new one to be had', async () => {
  const { setIsConnected, getShownCode } = await renderQrCode();
  await setIsConnected(false);
  expect(screen.getByText('没有网络连线')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, false]);
  await setIsConnected(true);
  expect(screen.getByText('时限已过，请更新二维码')).toBeOnTheScreen();
  expect(getShownCode()).toEqual(['data:1', 0.1, true]);
});

test('a refusal takes the place of the code, and the member can ask again', async () => {
  const { server, getShownCode } = await renderQrCode();
  await advanceTime(60);
  server.respond = () => ({ status: 400, body: { errors: [6003] } });
  await fireEvent.press(screen.getByText('更新二维码'));
  await advanceTime(0);
  expect(screen.getByText('请绑定手机启动积分功能')).toBeOnTheScreen();
  expect(getShownCode()).toEqual([undefined, 0.1, true]);
});

const notification = { verb: 'pay', isSuccess: true, amount: 150, actor: 8, targetAccountId: 7 };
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
])('what another did with the code shows as $result: $activities', async (one) => {
  const { actions } = await renderQrCode();
  const [[feed, tell] = []] = jest.mocked(subscribeToFeed).mock.calls;
  expect(feed).toEqual({ feed: 'transactionNoti', accountId: '7', token: 'notices' });
  await act(() => tell?.(one.activities));
  const home = { routeName: 'MyMembershipPoint', params: undefined } as const;
  expect(actions.filter(({ type }) => type === reset.type)).toEqual(
    one.result ? [reset([home, { routeName: one.result, params }])] : [],
  );
});

test('what comes of the code waits for the member while he reads something above it', async () => {
  const { actions, focusScreen } = await renderQrCode();
  const opened = () => actions.filter(({ type }) => type === reset.type).length;
  await focusScreen('article');
  const [[, tell] = []] = jest.mocked(subscribeToFeed).mock.calls;
  await act(() => tell?.([notification]));
  expect(opened()).toBe(0);
  await focusScreen('code');
  expect(opened()).toBe(1);
});

test('while the token service is down, the shown code asks for its token until it can listen', async () => {
  const { actions, dispatch } = await renderQrCode();
  const asked = () =>
    actions.filter(({ type }) => type === TokenActions.generateTokensRequest.type);
  for (const times of [1, 2, 3]) {
    await dispatch(TokenActions.generateTokensFailure('down'));
    await advanceTime(60);
    expect(asked()).toHaveLength(times);
  }
  const currency = { transactionNotiFeedToken: 'renewed' };
  await dispatch(TokenActions.generateTokensSuccess({ currency }));
  await advanceTime(3600);
  expect(asked()).toHaveLength(3);
  expect(jest.mocked(subscribeToFeed).mock.lastCall?.[0].token).toBe('renewed');
});

test('who leaves takes his code along, and is listened for no more; the single sign-on may end', async () => {
  const { dispatch, server, getShownCode } = await renderQrCode();
  // One more is on its way.
  let arrive = () => {};
  const asked = server.respond;
  server.respond = async (request) => {
    await new Promise<void>((resolve) => {
      arrive = resolve;
    });
    return asked(request);
  };
  await advanceTime(60);
  await fireEvent.press(screen.getByText('更新二维码'));
  await dispatch({ type: 'AUTH_LOGOUT' });
  expect(unsubscribe).toHaveBeenCalledTimes(1);
  await dispatch({ type: 'LOGOUT_SUCCESS' });
  arrive();
  await advanceTime(0);
  expect(getShownCode()).toEqual([undefined, 1, false]);
  expect(subscribeToFeed).toHaveBeenCalledTimes(2);
  expect(unsubscribe).toHaveBeenCalledTimes(2);
});
