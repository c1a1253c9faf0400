/*
 * Pins the length rules for a complete phone number, then the errors for a submitted one.
 */
import { getPhoneNumberError, removeNonDigitInput, verifyInput } from './phoneNumber';

// Country codes need 2 to 5 digits, so 1 and 123456 fail whatever follows. The 888 row relies on
// the staging environment.
test.each([
  ['852', '91234567', true],
  ['852', '9123456', false],
  ['852', '912345678', false],
  ['86', '13812345678', true],
  ['86', '12345678', false],
  ['1', '2125550123', false],
  ['123456', '2125550123', false],
  ['888', '123', true],
])('+%s %s is complete: %s', (countryCode, nationalNumber, isComplete) => {
  expect(verifyInput({ countryCode, nationalNumber })).toBe(isComplete);
});

test('ignores everything but digits, and rejects the bound number only with its country code', () => {
  const nationalNumber = removeNonDigitInput('+9123-45 6七7');
  const bound = { countryCode: '852', nationalNumber: '91234567', isVerified: true };
  const getError = (countryCode: string) =>
    getPhoneNumberError({ countryCode, nationalNumber }, bound);
  expect(getError('852')).toBe('duplicatePhoneNumberMessage');
  expect(getError('853')).toBeNull();
  // An empty country code is refused before the bound number is compared.
  expect(getError('')).toBe('incorrectPhoneNumberMessage');
});
