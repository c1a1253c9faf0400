/*
 * Checks `validateEmail` against addresses that it must accept and near misses that it must
 * refuse.
 */
import { validateEmail } from './validateEmail';

test.each([
  'a@b.cn',
  'first.last+news@mail.vornix-news.COM',
  '海风@vornix.example',
  '"any @ "thing""@vornix.example',
  'a@[999.0.0.1]',
])('%s is a valid email address', (text) => {
  expect(validateEmail(text)).toBe(true);
});

// The title uses `%j`, so line breaks and empty text stay visible.
test.each([
  '',
  ' a@b.cn',
  'a b@c.cn',
  'a\u3000b@c.cn',
  '.a@b.cn',
  'a..b@c.cn',
  'a.@b.cn',
  'a@b',
  'a@b.c',
  'a@b.c1',
  'a@.cn',
  'a@海风.cn',
  'a@b.cn\n',
  'a@b@c.cn',
  '"a\nb"@c.cn',
  'a@[1.2.3]',
])('%j is not a valid email address', (text) => {
  expect(validateEmail(text)).toBe(false);
});
