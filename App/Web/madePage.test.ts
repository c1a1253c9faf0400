/*
 * Checks that the given website becomes the base for relative addresses but doesn't appear in the
 * page's own baseUrl.
 */
import { madePage } from './madePage';

test("a fragment's relative addresses are the publisher's; where it stands is nobody's", () => {
  const website = 'http://www.vornix.localhost:4700';
  expect(madePage('<a href="/a">', website)).toEqual({
    html: expect.stringContaining(`<head><base href="${website}">`),
    baseUrl: expect.not.stringContaining('vornix.localhost'),
  });
});
