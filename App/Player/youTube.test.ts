import { inMinutes } from './YouTubePlayer';
import { makeYouTubeVideoUrlForAndroid } from './youTube';
import { youTubePage } from './youTubePage';

jest.mock('@/Platform/os', () => ({ os: 'android' }));

test('an id from a link cannot leave its place in the markup', () => {
  const frame = makeYouTubeVideoUrlForAndroid('a"><script>/../b?c=&d');
  expect(frame).toContain(
    'src="https://www.youtube.com/embed/a%22%3E%3Cscript%3E%2F..%2Fb%3Fc%3D%26d?rel=0&amp;autohide=1&amp;showinfo=0&amp;',
  );
});

test.each([
  [0, '00:00'],
  [9, '00:09'],
  [3725, '62:05'],
  [7200, '120:00'],
])('%d seconds are %s', (seconds, text) => {
  expect(inMinutes(seconds)).toBe(text);
});

test('while an Android rests, films that have come are told to pause, and those on their way wait for the reader', () => {
  jest.useFakeTimers();
  const [, script = ''] = /<script>(.*)<\/script>/s.exec(Object(youTubePage('lamp')).html) ?? [];
  const told: string[] = [];
  const film = {
    contentWindow: { postMessage: (data: string) => told.push(JSON.parse(data).func) },
    cloneNode: () => ({ removeAttribute() {}, replaceWith: (next: object) => frames.push(next) }),
    replaceWith: () => frames.pop(),
  };
  const frames: object[] = [film];
  const hear: Record<string, (event: object) => void> = {};
  const page = {
    hidden: true,
    querySelectorAll: () => [...frames],
    addEventListener: (name: string, listener: () => void) =>
      Object.assign(hear, { [name]: listener }),
  };
  const turn = (hidden: boolean) => {
    page.hidden = hidden;
    hear.visibilitychange?.({});
    return frames.length;
  };
  new Function('document', script)(page);
  expect(frames).toEqual([]);
  expect([turn(false), turn(true), turn(false)]).toEqual([1, 0, 1]);
  expect(told).toEqual([]);
  hear.load?.({ target: film });
  expect(turn(true)).toBe(1);
  expect(told).toEqual(['pauseVideo']);
  jest.advanceTimersByTime(300);
  expect(told).toHaveLength(2);
  turn(false);
  jest.advanceTimersByTime(300);
  expect(told).toHaveLength(2);
  jest.useRealTimers();
});
