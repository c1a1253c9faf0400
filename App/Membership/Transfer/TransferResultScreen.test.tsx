import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { SessionActions } from '@/Account';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { call } from '@/Store/effects';
import { every } from '@/Store/worker';
import { Scanner } from '../Redeem/ScannerRedux';
import { CollectPoint, PayPoint, PayPointActions } from './TransferRedux';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';

jest.mock('@/Navigation/useNavigation', () => ({
  useNavigation: jest.fn(),
  useScreen: jest.fn(),
  useSetOptions: () => jest.fn(),
}));
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue();

const screens = { PayPointScanResultScreen, CollectPointScanResultScreen };

test.each([
  ['PayPointScanResultScreen', '8', '7', '你已成功收取', '150/7/8'],
  ['CollectPointScanResultScreen', '8', '7', '你已成功支付', '150/8/7'],
  ['PayPointScanResultScreen', '7', '8', '你已成功支付', '150/8/7'],
  ['CollectPointScanResultScreen', '7', '8', '你已成功收取', '150/7/8'],
] as const)(
  '%s, done by %s with the code of %s: member 7 reads %s',
  async (routeName, actor, targetAccountId, text, ga) => {
    const store = createAppStore({ slices: [...(account.slices ?? []), Navigation], workers: [] });
    store.dispatch(SessionActions.loginSuccess({ account_id: 7 }));
    const params = { amount: 150, skipRequestOnMount: true, actor, targetAccountId } as const;
    jest
      .mocked(useScreen)
      .mockReturnValue({ key: 'result', routeName, params, setParams: jest.fn() });
    jest.mocked(useNavigation).mockReturnValue({ navigate: jest.fn(), back: jest.fn() });
    const Result = screens[routeName];
    await render(
      <Provider store={store}>
        <Result />
      </Provider>,
    );
    expect(screen.getByText(text)).toBeOnTheScreen();
    expect(trackEvent.mock.lastCall?.[2]).toMatchObject({ ga });
  },
);

test('a payment without an answer stays one, also when its member signs out and in again', async () => {
  const sent: number[] = [];
  const store = createAppStore({
    slices: [...(account.slices ?? []), Navigation, NetworkState, PayPoint, CollectPoint, Scanner],
    workers: [
      every(PayPointActions.payPointRequest, ({ amount }) => call(() => sent.push(amount))),
    ],
  });
  const see = (currentRouteKey: string) =>
    store.dispatch(
      NavigationActions.navigationChanged({ ...store.getState().navigation, currentRouteKey }),
    );
  const signIn = () => store.dispatch(SessionActions.loginSuccess({ account_id: 7 }));
  signIn();
  see('result');
  jest.mocked(useScreen).mockReturnValue({
    key: 'result',
    routeName: 'PayPointScanResultScreen',
    params: { amount: 150, data: 'shop' },
    setParams: jest.fn(),
  });
  await render(
    <Provider store={store}>
      <PayPointScanResultScreen />
    </Provider>,
  );
  expect(sent).toEqual([150]);
  for (const step of [
    () => see('article'),
    () => store.dispatch(SessionActions.logoutSuccess()),
    signIn,
    () => see('result'),
  ]) {
    await act(async () => void step());
  }
  expect(sent).toEqual([150]);
});
