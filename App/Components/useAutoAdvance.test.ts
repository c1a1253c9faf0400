/*
 * Checks with fake timers and a mocked `AccessibilityInfo` that `useAutoAdvance` stops and
 * restarts as the screen reader goes on and off.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { useAutoAdvance } from './useAutoAdvance';

test('nothing advances automatically while a screen reader is on', async () => {
  jest.useFakeTimers();
  jest.mocked(AccessibilityInfo.isScreenReaderEnabled).mockResolvedValue(true);
  const turn = jest.fn();
  // Clears the mock first, so it counts only the calls within this time span.
  const turnsIn = async (time: number) => {
    turn.mockClear();
    await act(() => jest.advanceTimersByTimeAsync(time));
    return turn.mock.calls.length;
  };
  await renderHook(() => useAutoAdvance(true, 1000, turn));
  expect(await turnsIn(5000)).toBe(0);
  // The hook's latest listener; calling it simulates the user switching the screen reader.
  const [event, change] = jest.mocked(AccessibilityInfo.addEventListener).mock.lastCall ?? [];
  expect(event).toBe('screenReaderChanged');
  await act(() => change?.(false));
  expect(await turnsIn(5000)).toBe(5);
  await act(() => change?.(true));
  expect(await turnsIn(5000)).toBe(0);
});
