import { getLaunchImageUrl, setLaunchImageInfo } from './launchImage';

const image = {
  isEnable: true,
  start: '2026-02-16 00:00:00',
  end: '2026-02-18 23:59:59',
  url: 'https://example.com/new-year.jpg',
};

test.each([
  ['within its days', {}, '2026-02-17T08:00:00', image.url],
  ['before them', {}, '2026-02-15T23:59:59', null],
  ['after them', {}, '2026-02-19T00:00:00', null],
  ['switched off', { isEnable: false }, '2026-02-17T08:00:00', null],
  ['with days that are none', { start: '' }, '2026-02-17T08:00:00', null],
])('a launch image %s', async (_when, changes, now, shown) => {
  await setLaunchImageInfo({ ...image, ...changes });
  expect(await getLaunchImageUrl(Date.parse(now))).toBe(shown);
});
