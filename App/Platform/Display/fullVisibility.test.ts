import { Dimensions, type HostInstance } from 'react-native';
import { observeFullVisibility } from './fullVisibility';

const { width, height } = Dimensions.get('window');

test.each([
  ['all of it', [0, 0, width, height], true, true],
  ['the left edge is cut off', [-30, 0, 50, 50], false, true],
  ['it has gone out on the left', [-60, 0, 50, 50], false, false],
  ['the right edge is cut off', [width - 30, 0, 50, 50], false, false],
  ['the top is cut off', [0, -30, 50, 50], false, false],
  ['it has no size yet', [0, 0, 0, 0], false, false],
] as const)('%s', (_, [x, y, wide, high], isInside, isEnough) => {
  const view = {
    measureInWindow: (tell: (...box: number[]) => void) => tell(x, y, wide, high),
  } as HostInstance;
  const answers: boolean[] = [];
  jest.useFakeTimers();
  for (const allowClippedStart of [false, true]) {
    const stop = observeFullVisibility(view, (answer) => answers.push(answer), allowClippedStart);
    jest.advanceTimersByTime(100);
    stop();
  }
  expect(answers).toEqual([isInside, isEnough]);
});
