/*
 * Renders the result screens as if opened from a notification and checks them from the view of
 * member 7. Each row is one transfer, and the test compares the displayed text and the tracked
 * data.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { SessionActions } from '@/Account';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { Navigation } from '@/Navigation/NavigationRedux';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';

// The screen reads its parameters from these hooks, so replacing them avoids the need for a
// navigator.
jest.mock('@/Navigation/useNavigation', () => ({
  useNavigation: jest.fn(),
  useScreen: jest.fn(),
  useSetScreenOptions: () => jest.fn(),
}));
const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue();

const screens = { PayPointScanResultScreen, CollectPointScanResultScreen };

// In the first row member 8 has paid member 7, so member 7 reads that points were received. The
// last column holds amount, payee and payer: 150/7/8.
test.each([
  ['PayPointScanResultScreen', '8', '7', '你已成功收取', '150/7/8'],
  ['CollectPointScanResultScreen', '8', '7', '你已成功支付', '150/8/7'],
  ['PayPointScanResultScreen', '7', '8', '你已成功支付', '150/8/7'],
  ['CollectPointScanResultScreen', '7', '8', '你已成功收取', '150/7/8'],
] as const)(
  '%s: after member %s has scanned the code of member %s, member 7 sees %s',
  async (routeName, actor, targetAccountId, text, ga) => {
    const store = createAppStore({ slices: [...(account.slices ?? []), Navigation], sagas: [] });
    store.dispatch(SessionActions.loginSuccess({ account_id: 7 }));
    // Has no `data` key, which makes the screen choose the notification variant.
    const params = { amount: 150, skipRequestOnMount: true, actor, targetAccountId } as const;
    jest
      .mocked(useScreen)
      .mockReturnValue({ key: 'result', routeName, params, setParams: jest.fn() });
    jest
      .mocked(useNavigation)
      .mockReturnValue({ navigate: jest.fn(), back: jest.fn(), close: jest.fn() });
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
