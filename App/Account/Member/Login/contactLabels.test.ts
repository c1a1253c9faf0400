/*
 * Pins down how contacts are shown: complete and verified ones as text, others as a dash.
 */
import { getVerifiedEmailOrPlaceholder, getVerifiedPhoneOrPlaceholder } from './contactLabels';

// A missing country code only drops the prefix, while a missing national number drops the whole
// text. Null stands for a member without a phone number.
test.each([
  [{ countryCode: '852', nationalNumber: '91110001', isVerified: true }, '+852 91110001'],
  [{ countryCode: null, nationalNumber: '91110001', isVerified: true }, '91110001'],
  [{ countryCode: '852', nationalNumber: null, isVerified: true }, '-'],
  [{ countryCode: '852', nationalNumber: '91110001', isVerified: false }, '-'],
  [null, '-'],
])('formats the phone number %j as "%s"', (phone, text) => {
  expect(getVerifiedPhoneOrPlaceholder(phone)).toBe(text);
});

test('shows only a verified email address', () => {
  const address = 'a@b.cn';
  expect(getVerifiedEmailOrPlaceholder({ address, isVerified: true })).toBe(address);
  expect(getVerifiedEmailOrPlaceholder({ address, isVerified: false })).toBe('-');
});
