/*
 * Renders a page that throws on demand inside the boundary and goes through both ways to retry: a
 * tap while the page is still broken, then a return to the screen once it works.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { hideSplashScreen } from '@/Platform/Display/splashScreen';
import { ErrorBoundary } from './ErrorBoundary';

jest.mock('@/Platform/Display/splashScreen', () => ({ hideSplashScreen: jest.fn() }));

let isBroken = true;
function Page() {
  if (isBroken) throw new Error('no such field');
  return <Text>新闻</Text>;
}

test('after a render error, the screen retries when the user taps or returns to it', async () => {
  // React reports render errors to the console even if a boundary catches them.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const at = (isFocused: boolean) => (
    <ErrorBoundary isFocused={isFocused}>
      <Page />
    </ErrorBoundary>
  );
  const { rerender } = await render(at(true));
  expect(hideSplashScreen).toHaveBeenCalled();
  // The page still throws, so this retry fails too and the text stays away.
  await fireEvent.press(screen.getByText('发生错误，请重试'));
  expect(screen.queryByText('新闻')).toBeNull();
  isBroken = false;
  // Losing focus must not retry. Only the change from unfocused to focused does.
  await rerender(at(false));
  expect(screen.queryByText('新闻')).toBeNull();
  await rerender(at(true));
  expect(screen.getByText('新闻')).toBeTruthy();
});
