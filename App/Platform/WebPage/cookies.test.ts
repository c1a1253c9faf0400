/*
 * Feeds raw cookie headers to `getCookies` with Android as the platform and checks the resulting
 * map of names to values.
 */
import { getCookies } from './cookies';

jest.unmock('./cookies');
jest.mock('../os', () => ({ os: 'android' }));
/**
 * Jest moves `jest.mock` calls to the top and lets their factories use outer variables only with
 * the `mock` prefix.
 */
let mockHeader = '';
jest.mock('@preeternal/react-native-cookie-manager', () => ({
  getCookieHeader: async () => mockHeader,
}));

test.each([
  ['token=a.b-c==', { token: 'a.b-c==' }],
  ['token="a b"; mail=\'x\'; name={"a":"b"}', { token: 'a b', mail: 'x', name: '{"a":"b"}' }],
  ['token=old; token=new', { token: 'new' }],
  ['consent=version=2&groups=1,2; token=a', { consent: 'version=2&groups=1,2', token: 'a' }],
  ['my choice=1; token=a', { 'my choice': '1', token: 'a' }],
  ['bare; empty=; =nameless; token=a', { token: 'a' }],
  ['', {}],
])('Android parses the cookie header "%s"', async (header, cookies) => {
  mockHeader = header;
  expect(await getCookies('https://a.example')).toEqual(cookies);
});
