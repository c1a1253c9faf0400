/*
 * Checks how a video ID is escaped in the Android iframe, and how durations are written.
 */
import { formatDuration } from './YouTubePlayer';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

jest.mock('@/Platform/os', () => ({ os: 'android' }));

test('a video id from a link is escaped in the HTML', () => {
  const frame = makeYouTubeVideoUrlForAndroid('a"><script>/../b?c=&d');
  expect(frame).toContain(
    'src="https://www.youtube.com/embed/a%22%3E%3Cscript%3E%2F..%2Fb%3Fc%3D%26d?rel=0&amp;autohide=1&amp;showinfo=0&amp;',
  );
});

// Minutes don't roll over into hours: 3725 is 62 * 60 + 5, hence `62:05`.
test.each([
  [0, '00:00'],
  [9, '00:09'],
  [3725, '62:05'],
  [7200, '120:00'],
])('%d seconds are %s', (seconds, text) => {
  expect(formatDuration(seconds)).toBe(text);
});
