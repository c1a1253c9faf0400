import { normalizeAmountInput, parseAmount } from './amount';

test.each([
  ['150', '150', 150],
  ['007', '7', 7],
  ['0', '', null],
  ['-', '', null],
  ['12.5', '12.5', null],
  ['12。5', '12。5', null],
  ['0.5', '.5', null],
  ['9999999999999999', '999999999999999', 999_999_999_999_999],
])('typing %s shows %s, which is parsed as %s', (keys, seen, amount) => {
  const field = [...keys].reduce((before, key) => normalizeAmountInput(before + key, before), '');
  expect([field, parseAmount(field)]).toEqual([seen, amount]);
});
