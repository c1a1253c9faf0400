/*
 * Checks that nothing is rendered until the provider receives its insets, which the test sends by
 * hand as an `insetsChange` event. The child is a function, so it reads `safeArea` only after the
 * insets are stored there.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { safeArea, WaitForSafeAreaInsets } from './safeArea';

test('renders the app as soon as the safe area insets are known', async () => {
  const insets = { top: 47, right: 0, bottom: 34, left: 0 };
  const frame = { x: 0, y: 0, width: 390, height: 844 };
  await render(
    <WaitForSafeAreaInsets>
      {() => <Text>{`${safeArea.top} ${safeArea.bottom}`}</Text>}
    </WaitForSafeAreaInsets>,
  );
  expect(screen.queryByText(/./)).toBeNull();
  const { root } = screen;
  if (root) await fireEvent(root, 'insetsChange', { nativeEvent: { insets, frame } });
  expect(screen.getByText('47 34')).toBeOnTheScreen();
});
