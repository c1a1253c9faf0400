/*
 * Runs the script that `addBackgroundPauseScript` adds to HTML against a hand-made document,
 * without a browser. `openPage` extracts the script, executes it and returns controls for loading
 * a frame and for hiding the page. The tests then check which commands the player received and
 * whether its frame is still in the page. The last test covers the rewritten player addresses
 * instead.
 */
import { addBackgroundPauseScript } from './addBackgroundPauseScript';

jest.mock('@/Platform/os', () => ({ os: 'android' }));
beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Runs the injected script in a mocked page with one player. */
function openPage({ hasUserGesture = false, isAutoplaying = false, isHidden = false }) {
  // The `s` flag lets the dot match line breaks, so a script of several lines is captured whole.
  const [, script = ''] =
    /<script>(.*)<\/script>/s.exec(
      addBackgroundPauseScript('<iframe src="https://www.youtube.com/embed/1">'),
    ) ?? [];
  const commands: string[] = [];
  const player = {
    contentWindow: { postMessage: (data: string) => commands.push(JSON.parse(data).func) },
    // The clone stands for the placeholder that takes the frame's place. Replacing the player
    // empties `frames`, and replacing the placeholder puts the player back.
    cloneNode: () => ({ removeAttribute() {}, replaceWith: (next: object) => frames.push(next) }),
    replaceWith: () => frames.pop(),
  };
  const frames: object[] = [player];
  const listeners: Record<string, (event: object) => void> = {};
  const document = {
    hidden: isHidden,
    // Returns a copy, so the script can remove frames while it loops over the result.
    querySelectorAll: (selector: string) =>
      selector.includes('autoplay=1') && !isAutoplaying ? [] : [...frames],
    addEventListener: (name: string, listener: () => void) =>
      Object.assign(listeners, { [name]: listener }),
  };
  const userActivation = { hasBeenActive: hasUserGesture };
  // The parameters shadow the globals of the same names, so the script sees only these mocks.
  new Function('document', 'navigator', script)(document, { userActivation });
  return {
    commands,
    frames,
    load: () => listeners.load?.({ target: player }),
    setHidden(hidden: boolean) {
      document.hidden = hidden;
      listeners.visibilitychange?.({});
      // Runs the timers that the script sets for the first 300 milliseconds after the change.
      jest.advanceTimersByTime(300);
    },
  };
}

test.each([
  ['a player in a page without a user gesture', 0, {}],
  ['a player in a page with a user gesture', 2, { hasUserGesture: true }],
  ['an autoplaying player', 2, { isAutoplaying: true }],
])('in the background %s receives %i pause commands', (_, count, page) => {
  const { commands, frames, load, setHidden } = openPage(page);
  load();
  setHidden(true);
  expect(frames).toHaveLength(1);
  expect(commands).toEqual(Array(count).fill('pauseVideo'));
  setHidden(false);
  // The total is unchanged, so returning to the foreground sends no further command.
  expect(commands).toHaveLength(count);
});

test('a player that is still loading is removed until the app is in the foreground', () => {
  const { commands, frames, setHidden } = openPage({ isAutoplaying: true, isHidden: true });
  expect(frames).toEqual([]);
  // `load` is never called, so the player still counts as loading. Showing the page restores the
  // frame, hiding it removes the frame again, and showing it brings the frame back: 1, 0, 1.
  const counts = [false, true, false].map((hidden) => {
    setHidden(hidden);
    return frames.length;
  });
  expect(counts).toEqual([1, 0, 1]);
  expect(commands).toEqual([]);
});

test.each([
  ['<iframe src="//youtube.com/embed/1?rel=0">', '<iframe src="//youtube.com/embed/1?*rel=0">'],
  ['<iframe src=//youtube.com/embed/1>text', '<iframe src=//youtube.com/embed/1?*>text'],
  ['<iframe src=//youtube.com/embed/1 width=9>', '<iframe src=//youtube.com/embed/1?* width=9>'],
  ['<p>https://youtube.com/embed/1</p>', '<p>https://youtube.com/embed/1</p>'],
])('%s lets the app control its player and keeps its text', (html, controllable) => {
  const [content] = addBackgroundPauseScript(html).split('<script>');
  // The asterisk marks where the parameter must appear: `1?rel=0` becomes
  // `1?enablejsapi=1&amp;rel=0`. The last row has no asterisk, so an address in plain text must
  // stay as it is.
  expect(content).toBe(controllable.replace('*', 'enablejsapi=1&amp;'));
});
