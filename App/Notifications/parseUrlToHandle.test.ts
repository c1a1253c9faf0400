/*
 * Checks which link of an opened notification wins, and that a payload with missing parts gives an
 * undefined link, not an exception.
 */
import { parseUrlToHandle } from './parseUrlToHandle';

const [own, sent] = ['zabro://article?id=1', 'zabro://article?id=2'];
const push = (payload: object) => ({ notification: { payload } });

// An empty `url` counts as missing. `isLaunchUrl` is true even if there is no link at all.
test.each([
  [push({ launchURL: own, additionalData: { url: sent } }), sent, false],
  [push({ launchURL: own, additionalData: { url: '' } }), own, true],
  [push({ launchURL: own }), own, true],
  [push({}), undefined, true],
  [{}, undefined, true],
  [undefined, undefined, true],
])('the link of %j is %s', (push, handleUrl, isLaunchUrl) => {
  expect(parseUrlToHandle(push)).toEqual({ handleUrl, isLaunchUrl });
});
