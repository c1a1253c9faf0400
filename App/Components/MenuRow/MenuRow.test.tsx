/*
 * Renders rows to check how the switch combines a user's tap with the `switchValue` prop, and how
 * a pressable row builds its accessible name.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { MenuRow } from './MenuRow';

test('a switch flips at once, and follows `switchValue` when that changes', async () => {
  const onSwitchValueChange = jest.fn();
  const row = (switchValue: boolean, label = '推送') => (
    <MenuRow
      label={label}
      rightComponent="switch"
      switchValue={switchValue}
      onSwitchValueChange={onSwitchValueChange}
    />
  );
  const isOn = () => screen.getByRole('switch').props.value;
  const { rerender } = await render(row(false));

  await fireEvent(screen.getByRole('switch'), 'valueChange', true);
  expect(onSwitchValueChange).toHaveBeenCalledWith(true);
  // The parent still passes false here and changes only the label, so this rerender must not undo
  // the tap.
  await rerender(row(false, '推送设置'));
  expect(isOn()).toBe(true);

  // The prop has to pass through true first, because a rerender from false to false wouldn't reset
  // the switch.
  await rerender(row(true));
  await rerender(row(false));
  expect(isOn()).toBe(false);
});

test('the screen reader label of a pressable row includes its value', async () => {
  await render(
    <MenuRow label="版本" rightComponent="label" rightLabel="1.0.0" onPressRow={jest.fn()} />,
  );
  screen.getByRole('button', { name: '版本 1.0.0' });
});
