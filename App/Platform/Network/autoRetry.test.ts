import { browserDevice } from '../BrowserOnly/browserDevice.web';
import { createAutoRetry, reportNetworkResponse } from './autoRetry';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/** Something that fails for good, and the seconds at which it is asked for. */
function missing() {
  const begun = Date.now();
  const asked: number[] = [];
  const end = createAutoRetry()(() => asked.push((Date.now() - begun) / 1000));
  return { asked, end };
}
const pass = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

test('what broke off is asked for with the next answer, and what fails again ever less often', () => {
  const { asked, end } = missing();
  pass(1);
  // One after the other, as they come for the pictures of a list.
  for (let answers = 0; answers < 30; answers++) reportNetworkResponse();
  expect(asked).toEqual([1]);
  pass(100);
  expect(asked).toEqual([1, 5, 13, 29, 61]);
  end();
  reportNetworkResponse();
  pass(1000);
  expect(asked).toHaveLength(5);
});

test('in a silence each one looks for itself, and the first answer after it still brings it along', () => {
  const { asked, end } = missing();
  pass(40);
  expect(asked).toEqual([2, 6, 14, 30]);
  reportNetworkResponse();
  expect(asked.at(-1)).toBe(40);
  end();
});

test('a phone that finds its network again asks for everything', () => {
  const { asked, end } = missing();
  reportNetworkResponse();
  pass(1);
  browserDevice.setNetwork({ isConnected: false });
  expect(asked).toEqual([0]);
  browserDevice.setNetwork({ isConnected: true });
  expect(asked).toEqual([0, 1]);
  end();
});
