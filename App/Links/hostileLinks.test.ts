/*
 * Runs malformed, misleading and foreign-scheme URLs through parsing, routing and the host check
 * together, so that the three agree on which host a link belongs to.
 */
import { isInternalLink } from './domains';
import { getRouteFromLink } from './getRouteFromLink';
import { isHttpProtocol, parseLink } from './parseLink';

const host = 'www.vornix.localhost';

test.each([
  // Malformed, double-encoded, unknown
  ['', undefined, undefined],
  ['https://%/', undefined, undefined],
  ['zabro:', 'Do Nothing', undefined],
  ['zabro://%', 'Do Nothing', undefined],
  ['zabro://issue?id=%2537', 'Do Nothing', undefined],
  ['zabro://article/../constructor', 'Do Nothing', undefined],
  [`https://${host}/world%252F7`, 'Tabbar1', host],
  // Look-alikes
  [`https://${host}.evil.example/world/7`, undefined, `${host}.evil.example`],
  [`https://evil.example/world/7?${host}`, undefined, 'evil.example'],
  [`https://${host}@evil.example/world/7`, undefined, 'evil.example'],
  [`https://evil.example\\@${host}/world/7`, undefined, 'evil.example'],
  [`https://${host}\\@evil.example/7`, 'ArticleDetail', host],
  // Schemes that no web page may use
  ['javascript:alert(1)', undefined, undefined],
  [' JAVA\nSCRIPT:alert(1)', undefined, undefined],
  [`file://${host}/world/7`, undefined, undefined],
  [`data://${host}/world/7`, undefined, undefined],
  [`content://${host}/world/7`, undefined, undefined],
  [`intent://${host}/world/7#Intent;scheme=https;end`, undefined, undefined],
])('the link "%s" opens the screen %s or a page of %s', (url, routeName, pageHost) => {
  const link = parseLink(url);
  expect(getRouteFromLink(link)?.routeName).toBe(routeName);
  // Reads the host again from `href` with `URL`, as a second opinion on the parsed link.
  expect(isHttpProtocol(link) ? new URL(link.href).hostname : undefined).toBe(pageHost);
  expect(isInternalLink(link)).toBe(pageHost === host);
});
