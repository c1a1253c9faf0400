import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ModalBox } from './ModalBox';

// The box fades as long as the test looks.
jest.useFakeTimers();

test('the back button reaches a box in a screen while that is open, and not while it fades', async () => {
  const onBack = jest.fn();
  const box = (isOpen: boolean) => (
    <ModalBox isOpen={isOpen} onBack={onBack} isInsideScreen>
      <Text>两个账号</Text>
    </ModalBox>
  );
  const pressBack = async () => {
    if (!screen.root) throw new Error('nothing is drawn');
    await fireEvent(screen.root, 'requestClose');
  };
  await render(box(true));
  await pressBack();
  expect(onBack).toHaveBeenCalledTimes(1);
  await screen.rerender(box(false));
  await pressBack();
  expect(onBack).toHaveBeenCalledTimes(1);
});
