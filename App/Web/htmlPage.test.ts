/*
 * Checks that the website's address goes into the page's base tag, while its host stays out of the
 * page's own baseUrl.
 */
import { createHtmlPage } from './htmlPage';

test("resolves relative URLs against the website without using the website's origin", () => {
  const website = 'http://www.vornix.localhost:4700';
  expect(createHtmlPage('<a href="/a">', website)).toEqual({
    html: expect.stringContaining(`<head><base href="${website}">`),
    baseUrl: expect.not.stringContaining('vornix.localhost'),
  });
});
