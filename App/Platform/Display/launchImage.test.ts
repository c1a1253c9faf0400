/*
 * Each row changes some fields of `image`, stores the result over that of the previous row and
 * asks for the URL at a fixed time. No time names a zone, so all are read as local time.
 */
import { getLaunchImageUrl, setLaunchImageInfo } from './launchImage';

const image = {
  isEnable: true,
  start: '2026-02-16 00:00:00',
  end: '2026-02-18 23:59:59',
  url: 'https://example.com/new-year.jpg',
};

test.each([
  ['is shown during its period', {}, '2026-02-17T08:00:00', image.url],
  ['is not shown before', {}, '2026-02-15T23:59:59', null],
  ['is not shown after', {}, '2026-02-19T00:00:00', null],
  ['is not shown if disabled', { isEnable: false }, '2026-02-17T08:00:00', null],
  ['is not shown with invalid dates', { start: '' }, '2026-02-17T08:00:00', null],
])('a launch image %s', async (_, changes, now, shown) => {
  await setLaunchImageInfo({ ...image, ...changes });
  expect(await getLaunchImageUrl(Date.parse(now))).toBe(shown);
});
