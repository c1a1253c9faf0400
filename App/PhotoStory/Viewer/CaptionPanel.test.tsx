import { render, screen } from '@testing-library/react-native';
import { CaptionPanel } from './CaptionPanel';
import { lowPanel } from './ViewerPage';

/** A finger that has gone so far over the words. */
const finger = (x: number, y: number) => {
  const touch = { touchActive: true, startTimeStamp: 0, previousTimeStamp: 0, currentTimeStamp: 9 };
  const way = { previousPageX: 0, previousPageY: 0, currentPageX: x, currentPageY: y };
  return {
    nativeEvent: { touches: [touch] },
    touchHistory: {
      touchBank: [{ ...touch, startPageX: 0, startPageY: 0, ...way }],
      numberActiveTouches: 1,
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: 9,
    },
  };
};

test.each([
  ['lies on it', 0, 0, false],
  ['trembles', 1, 3, false],
  ['goes aside, where the pages turn', 30, 12, false],
  ['goes up', 12, -30, true],
])('a panel with a finger that %s', async (_, x, y, isTaken) => {
  await render(<CaptionPanel words={{ text: '灯塔' }} panel={lowPanel} isShown />);
  const [band] = screen.container.queryAll(({ props }) => props.onMoveShouldSetResponder);
  const asked = [
    'onStartShouldSetResponderCapture',
    'onStartShouldSetResponder',
    'onMoveShouldSetResponderCapture',
    'onMoveShouldSetResponder',
  ].map((question) => band?.props[question](finger(x, y)));
  expect(asked.includes(true)).toBe(isTaken);
});
