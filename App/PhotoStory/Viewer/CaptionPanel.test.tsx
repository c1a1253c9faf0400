/*
 * Checks which finger movements make the caption panel claim a touch, by calling the responder
 * handlers of the rendered view with handmade events.
 */
import { render, screen } from '@testing-library/react-native';
import { CaptionPanel } from './CaptionPanel';
import { defaultPanel } from './ViewerPage';

/** Creates the event for a finger that has moved by `x` and `y`. */
const createTouchEvent = (x: number, y: number) => {
  // PanResponder calculates the movement from the touch history and skips moves that it has
  // already handled, so the current time must be later than 0.
  const touch = { touchActive: true, startTimeStamp: 0, previousTimeStamp: 0, currentTimeStamp: 9 };
  const movement = { previousPageX: 0, previousPageY: 0, currentPageX: x, currentPageY: y };
  return {
    nativeEvent: { touches: [touch] },
    touchHistory: {
      touchBank: [{ ...touch, startPageX: 0, startPageY: 0, ...movement }],
      numberActiveTouches: 1,
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: 9,
    },
  };
};

// The third case moves 12 down but 30 sideways, so the larger horizontal distance decides. The
// fourth case swaps the proportions.
test.each([
  ['does not move', 0, 0, false],
  ['moves less than a drag', 1, 3, false],
  ['swipes sideways', 30, 12, false],
  ['drags up', 12, -30, true],
])('the panel reacts only to vertical drags: a finger that %s', async (_, x, y, isResponder) => {
  await render(<CaptionPanel caption={{ text: '灯塔' }} panel={defaultPanel} isVisible />);
  const [content] = screen.container.queryAll(({ props }) => props.onMoveShouldSetResponder);
  // Keep this order. The capture handlers set up and update the gesture state that the last
  // handler reads.
  const results = [
    'onStartShouldSetResponderCapture',
    'onStartShouldSetResponder',
    'onMoveShouldSetResponderCapture',
    'onMoveShouldSetResponder',
  ].map((handler) => content?.props[handler](createTouchEvent(x, y)));
  expect(results.includes(true)).toBe(isResponder);
});
