import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet } from 'react-native';
import { ArticleInput } from './ArticleInput';

const nothing = () => undefined;

test('who writes sees his text: the bar stands on the keyboard as long as that is there', async () => {
  await render(
    <ArticleInput
      articleDetailAction={{ type: 'comment' }}
      isNoComment={false}
      text=""
      onChangeText={nothing}
      onPressCommentButton={nothing}
      onPressSendButton={nothing}
      onEndEditing={nothing}
    />,
  );
  const room = () => StyleSheet.flatten(screen.root?.props.style).paddingBottom;
  const keyboard = (event: string, height: number) =>
    act(() => void DeviceEventEmitter.emit(event, { duration: 250, endCoordinates: { height } }));
  const before = room();
  await keyboard('keyboardWillShow', 336);
  expect(room()).toBe(336);
  await keyboard('keyboardWillHide', 336);
  expect(room()).toBe(before);
});
