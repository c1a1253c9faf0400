/*
 * Checks when the clear button appears and where the field's text comes from: its own state
 * without a `value`, the prop with one. The same element is rendered again with other props, so
 * typed text carries over from step to step.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { t } from '@/I18n/translator';
import { UnderlineTextInput } from './UnderlineTextInput';

/**
 * A query rather than a get, since it returns null when the button is absent.
 */
const clearButton = () => screen.queryByLabelText(t('screenReader.clear'));
const field = () => screen.getByPlaceholderText('验证码');

test('the clear button is only available while the user edits, and works without a `value`', async () => {
  const callbacks = { onChangeText: jest.fn(), onClear: jest.fn() };
  const props = { placeholder: '验证码', hasClearButton: true, ...callbacks };
  const { rerender } = await render(<UnderlineTextInput {...props} isFocused />);
  expect(clearButton()).toBeNull();
  await fireEvent.changeText(field(), '12');
  expect(clearButton()).toBeOnTheScreen();

  await rerender(<UnderlineTextInput {...props} />);
  expect(clearButton()).toBeNull();
  await rerender(<UnderlineTextInput {...props} isFocused isPending />);
  expect(clearButton()).toBeNull();
  expect(field()).toBeDisabled();

  // The typed 12 has survived the blurred and pending renders, so there is text to clear again.
  await rerender(<UnderlineTextInput {...props} isFocused />);
  await fireEvent.press(screen.getByLabelText(t('screenReader.clear')));
  expect(field()).toHaveDisplayValue('');
  expect(clearButton()).toBeNull();
  // Clearing reports through onClear alone; the one change recorded is the typing.
  expect(callbacks.onChangeText.mock.calls).toEqual([['12']]);
  expect(callbacks.onClear).toHaveBeenCalledTimes(1);
});

test('a controlled field shows its `value`', async () => {
  const { rerender } = await render(
    <UnderlineTextInput placeholder="验证码" isFocused hasClearButton value="123456" />,
  );
  await fireEvent.changeText(field(), '1234567');
  expect(field()).toHaveDisplayValue('123456');
  // An empty string still counts as a value, so the field doesn't fall back to the 1234567 it
  // remembers from typing.
  await rerender(<UnderlineTextInput placeholder="验证码" isFocused hasClearButton value="" />);
  expect(field()).toHaveDisplayValue('');
  expect(clearButton()).toBeNull();
});
