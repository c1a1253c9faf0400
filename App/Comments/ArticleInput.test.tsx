import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet } from 'react-native';
import { ArticleInput } from './ArticleInput';

const nothing = () => undefined;

const inputWith = (text?: string) => (
  <ArticleInput
    articleDetailAction={{ type: 'comment', text }}
    isNoComment={false}
    onPressCommentButton={nothing}
    onPressSendButton={nothing}
    onEndEditing={nothing}
  />
);

test('a text that comes back replaces none that was written since', async () => {
  const { rerender } = await render(inputWith());
  const field = () => screen.getByLabelText('发表评论...');
  await fireEvent.changeText(field(), '在路上');
  await rerender(inputWith('先托底'));
  expect(field().props.value).toBe('在路上\n先托底');
});

test('who writes sees his text: the bar stands on the keyboard as long as that is there', async () => {
  await render(inputWith());
  const room = () => StyleSheet.flatten(screen.root?.props.style).paddingBottom;
  const keyboard = (event: string, height: number) =>
    act(() => void DeviceEventEmitter.emit(event, { duration: 250, endCoordinates: { height } }));
  const before = room();
  await keyboard('keyboardWillShow', 336);
  expect(room()).toBe(336);
  await keyboard('keyboardWillHide', 336);
  expect(room()).toBe(before);
});
