/*
 * Checks that the bar's bottom padding follows the keyboard, by emitting keyboard events by hand.
 */
import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet } from 'react-native';
import { ArticleInput } from './ArticleInput';
import { emptyDraft } from './DraftRedux';

const noop = () => undefined;

test('the bar moves above the keyboard while it is open', async () => {
  // The action must have a phase other than idle, because an idle bar ignores the keyboard height.
  await render(
    <ArticleInput
      articleDetailAction={{ type: 'comment' }}
      isNoComment={false}
      draft={emptyDraft}
      onChangeDraft={noop}
      onPressCommentButton={noop}
      onPressSendButton={noop}
      onEndEditing={noop}
    />,
  );
  const getPaddingBottom = () => StyleSheet.flatten(screen.root?.props.style).paddingBottom;
  const keyboard = (event: string, height: number) =>
    act(() => void DeviceEventEmitter.emit(event, { duration: 250, endCoordinates: { height } }));
  // The resting padding depends on the safe area, so it is measured instead of hard-coded.
  const before = getPaddingBottom();
  await keyboard('keyboardWillShow', 336);
  // The larger of both values wins, so the keyboard height replaces the resting padding and isn't
  // added to it.
  expect(getPaddingBottom()).toBe(336);
  await keyboard('keyboardWillHide', 336);
  expect(getPaddingBottom()).toBe(before);
});
