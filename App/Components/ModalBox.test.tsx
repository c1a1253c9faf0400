/*
 * Checks that a box with `isInsideScreen` passes the back button on while it is open, and stops
 * doing so once closing starts.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ModalBox } from './ModalBox';

// Fake timers stop the fade-out animation, so that the test can press back during the fade-out.
jest.useFakeTimers();

test('a box inside a screen handles the back button while it is open, but not while it fades out', async () => {
  const onBack = jest.fn();
  const box = (isOpen: boolean) => (
    <ModalBox isOpen={isOpen} onBack={onBack} isInsideScreen>
      <Text>两个账号</Text>
    </ModalBox>
  );
  const pressBack = async () => {
    // Throwing here keeps the second press honest: it can't pass just because the box has already
    // disappeared.
    if (!screen.root) throw new Error('nothing is rendered');
    await fireEvent(screen.root, 'requestClose');
  };
  await render(box(true));
  await pressBack();
  expect(onBack).toHaveBeenCalledTimes(1);
  await screen.rerender(box(false));
  await pressBack();
  expect(onBack).toHaveBeenCalledTimes(1);
});
