/*
 * Pins down which hosts and schemes the two list checks accept.
 */
import { handleDeeplinkProtocol, isInDomainList } from './domains';
import { parseLink } from './parseLink';

// "evilnews.example" ends with the domain but lacks the dot before it, and text before "@" is user
// info, not the host.
test.each([
  ['https://news.example/a', ['other.example', 'news.example'], true],
  ['https://www.news.example:8080/a', ['news.example'], true],
  ['https://evilnews.example/', ['news.example'], false],
  ['https://news.example@evil.example/', ['news.example'], false],
  ['https://news.example/', ['.news.example'], false],
  ['https://www.news.example/', ['.news.example'], true],
  ['https://news.example/', [''], false],
  ['news.example', ['news.example'], false],
])('%s matches the domains %j: %s', (link, domains, expected) => {
  expect(isInDomainList(domains, parseLink(link))).toBe(expected);
});

// "news.example" has no scheme and so ends the list: the "tel:" after it isn't seen.
test.each([
  ['tel:', ['mailto:', 'tel:'], true],
  ['tel:', ['tel:+8610'], true],
  ['wallet:', ['Wallet:'], true],
  ['eviltel:', ['tel:'], false],
  ['tel:', ['news.example', 'tel:'], false],
])('%s matches the schemes %j: %s', (protocol, schemes, expected) => {
  expect(handleDeeplinkProtocol(protocol, schemes)).toBe(expected);
});
