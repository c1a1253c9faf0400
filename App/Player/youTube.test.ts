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

test('while an Android rests, a film that has come is told to pause, and one on its way waits for the reader', () => {
  jest.useFakeTimers();
  const [, script = ''] = /<script>(.*)<\/script>/s.exec(Object(youTubePage('lamp')).html) ?? [];
  const told: string[] = [];
  const film = {
    isConnected: true,
    onload() {},
    remove: () => Object.assign(film, { isConnected: false }),
    contentWindow: { postMessage: (data: string) => told.push(JSON.parse(data).func) },
  };
  const page = {
    hidden: false,
    querySelector: () => film,
    addEventListener: (_: string, hear: () => void) => Object.assign(page, { hear }),
    hear() {},
    body: { append: () => Object.assign(film, { isConnected: true }) },
  };
  const turn = (hidden: boolean) => {
    page.hidden = hidden;
    page.hear();
    jest.advanceTimersByTime(300);
    return film.isConnected;
  };
  new Function('document', script)(page);
  expect([turn(true), turn(false)]).toEqual([false, true]);
  expect(told).toEqual([]);
  film.onload();
  expect([turn(true), turn(false)]).toEqual([true, true]);
  expect(told).toEqual(['pauseVideo']);
  jest.useRealTimers();
});
