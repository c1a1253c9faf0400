/*
 * Sends presses through one throttled callback while a mocked clock sets the time of each.
 */
import { renderHook } from '@testing-library/react-native';
import { usePressThrottle } from './usePressThrottle';

test('accepts a press again after the interval, or if the clock was set back', async () => {
  const { result } = await renderHook(() => usePressThrottle(1000));
  const now = jest.spyOn(Date, 'now');
  const pressed: number[] = [];
  for (const at of [0, 1000, 1001, 1500, -5000]) {
    now.mockReturnValue(at);
    result.current(() => pressed.push(at));
  }
  now.mockRestore();
  // 1000 is exactly the interval after 0, so it is ignored; 1500 is only 499 ms after 1001.
  expect(pressed).toEqual([0, 1001, -5000]);
});
