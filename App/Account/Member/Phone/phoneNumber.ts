import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import type { Profile } from '../SessionRedux';

/** In digits alone. */
type PhoneNumber = { countryCode: string; nationalNumber: string };

export const removeNonDigitInput = (text: string) => text.replace(/\D/g, '');

/** As the member service takes it. */
export const getFormattedPhoneNumber = ({ countryCode, nationalNumber }: PhoneNumber) =>
  `+${countryCode}${nationalNumber}`;

/** Whether a code may be asked for; until then the reader has more to write. */
export const verifyInput = ({ countryCode, nationalNumber }: PhoneNumber): boolean =>
  /^\d{2,5}$/.test(countryCode) && hasLengthOf(countryCode, nationalNumber.length);

function hasLengthOf(countryCode: string, length: number): boolean {
  // The numbers with which testers try it.
  if (countryCode === '888' && buildConfig.ENV === ENV.STAGING) return length > 0;
  return countryCode === '852' ? length === 8 : length > 8;
}

/** What is wrong with a number that the reader wants to go on with. */
export function getPhoneRefusal(number: PhoneNumber, bound: Profile['phone']) {
  const { countryCode, nationalNumber } = number;
  if (!countryCode || nationalNumber.length < 8) return 'incorrectPhoneNumberMessage';
  const isBound = bound?.countryCode === countryCode && bound.nationalNumber === nationalNumber;
  return isBound ? 'duplicatePhoneNumberMessage' : null;
}
