/*
 * Takes one later() component through a failed load, a failed retry and a successful one, then
 * renders it anew. The store is there to report the network state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { createAppStore } from '@/Store/createAppStore';
import { later } from './later';

const Title = ({ text }: { text: string }) => <Text>{text}</Text>;

test('code that does not come is asked for again, by a tap or when the network is back', async () => {
  const fetchCode = jest.fn<Promise<typeof Title>, []>().mockRejectedValue(new Error('offline'));
  const { Later } = later(fetchCode);
  const store = createAppStore({ slices: [NetworkState], workers: [] });
  const page = (
    <Provider store={store}>
      <Later text="灯塔" />
    </Provider>
  );
  // The async callback makes act also wait for promise work that the network change sets off.
  const connect = (isConnected: boolean) =>
    act(async () => void store.dispatch(NetworkStateActions.updateIsConnected(isConnected)));
  await render(page);
  await connect(false);
  await fireEvent.press(await screen.findByText('网络连线问题，请稍后再试'));
  expect(screen.queryByText('灯塔')).toBeNull();

  // From here on a request succeeds, and no tap follows: the return of the network alone has to
  // trigger it.
  fetchCode.mockResolvedValue(Title);
  await connect(true);
  expect(await screen.findByText('灯塔')).toBeTruthy();

  // The second render mounts a new instance. It finds the code that the first one loaded, so the
  // title is there at once and the count stays the same.
  const asked = fetchCode.mock.calls.length;
  await render(page);
  expect(screen.getByText('灯塔')).toBeTruthy();
  expect(fetchCode).toHaveBeenCalledTimes(asked);
});
