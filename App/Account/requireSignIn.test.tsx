/*
 * Checks `useRequireSignIn` against a real store that holds just the `Auth` slice: a guest is sent
 * to the sign-in sheet, a signed-in user's callback or action runs immediately.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { navigate } from '@/Navigation/actions';
import { startApp } from '@/Store/startApp';
import { useRequireSignIn } from './requireSignIn';
import { Auth, AuthActions } from './Sso/AuthRedux';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('runs the action at once for signed-in users, and after the sign-in for guests', async () => {
  const { actions, ...store } = await startApp({ slices: [Auth] });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(useRequireSignIn, { wrapper });
  const reply = jest.fn();

  // The callback must only travel along as `successAction`. The 200 ms make sure that no timer
  // runs it later.
  result.current(reply);
  jest.advanceTimersByTime(200);
  expect(reply).not.toHaveBeenCalled();
  expect(actions.at(-1)).toEqual(navigate('Auth', { successAction: reply }));

  store.dispatch(AuthActions.updateAuthToken({ authorization: 'token' }));
  // The same function as before, without a new render: it reads the session when called.
  result.current(reply);
  expect(reply).toHaveBeenCalledTimes(1);
  result.current({ type: 'LIKE' });
  expect(actions.at(-1)).toEqual({ type: 'LIKE' });
});
