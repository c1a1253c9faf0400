import { Dimensions, type HostInstance } from 'react-native';
import { observeFullVisibility } from './fullVisibility';

const { width, height } = Dimensions.get('window');

test.each([
  ['the whole view is visible', [0, 0, width, height], true, true],
  ['the left edge is cut off', [-30, 0, 50, 50], false, true],
  ['it is left of the window', [-60, 0, 50, 50], false, false],
  ['the right edge is cut off', [width - 30, 0, 50, 50], false, false],
  ['the top is cut off', [0, -30, 50, 50], false, false],
  ['it has no size yet', [0, 0, 0, 0], false, false],
] as const)('%s', (_, [x, y, wide, high], isFullyVisible, isVisibleEnough) => {
  const view = {
    measureInWindow: (callback: (...box: number[]) => void) => callback(x, y, wide, high),
  } as HostInstance;
  const results: boolean[] = [];
  jest.useFakeTimers();
  for (const allowClippedStart of [false, true]) {
    const stop = observeFullVisibility(view, (result) => results.push(result), allowClippedStart);
    jest.advanceTimersByTime(100);
    stop();
  }
  expect(results).toEqual([isFullyVisible, isVisibleEnough]);
});
