/*
 * Takes one lazyComponent() through a failed load, a failed retry by tap and a successful retry,
 * then renders it anew. Here the network state comes from browserDevice, so no store is needed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { lazyComponent } from './lazyComponent';

const Title = ({ text }: { text: string }) => <Text>{text}</Text>;

test('loading code is retried after a failure, by a tap or when the network is back', async () => {
  const importComponent = jest
    .fn<Promise<typeof Title>, []>()
    .mockRejectedValue(new Error('offline'));
  const { Component } = lazyComponent(importComponent);
  const page = <Component text="灯塔" />;
  await render(page);
  await fireEvent.press(await screen.findByText('网络连线问题，请稍后再试'));
  expect(screen.queryByText('灯塔')).toBeNull();

  importComponent.mockResolvedValue(Title);
  // No tap follows the switch to a working import, so only the network event can cause this load.
  await act(async () => browserDevice.setNetwork({ isConnected: true }));
  expect(await screen.findByText('灯塔')).toBeTruthy();

  const calls = importComponent.mock.calls.length;
  // A new instance starts with the code already loaded: no placeholder, no further import.
  await render(page);
  expect(screen.getByText('灯塔')).toBeTruthy();
  expect(importComponent).toHaveBeenCalledTimes(calls);
});
