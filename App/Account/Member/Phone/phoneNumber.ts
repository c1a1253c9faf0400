import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import type { Profile } from '../SessionRedux';

/** Digits only, without "+". */
type PhoneNumber = { countryCode: string; nationalNumber: string };

export const removeNonDigitInput = (text: string) => text.replace(/\D/g, '');

/** Returns the number in the format of the member API: "+85212345678". */
export const getFormattedPhoneNumber = ({ countryCode, nationalNumber }: PhoneNumber) =>
  `+${countryCode}${nationalNumber}`;

/** Whether the phone number is complete. */
export const verifyInput = ({ countryCode, nationalNumber }: PhoneNumber): boolean =>
  /^\d{2,5}$/.test(countryCode) && isValidPhoneLength(countryCode, nationalNumber.length);

function isValidPhoneLength(countryCode: string, length: number): boolean {
  // Test numbers have the country code 888 and can have any length.
  if (countryCode === '888' && buildConfig.ENV === ENV.STAGING) return length > 0;
  return countryCode === '852' ? length === 8 : length > 8;
}

/** Returns the error message for a number that the user has submitted, or null if the number is valid. */
export function getPhoneNumberError(number: PhoneNumber, boundPhone: Profile['phone']) {
  const { countryCode, nationalNumber } = number;
  if (!countryCode || nationalNumber.length < 8) return 'incorrectPhoneNumberMessage';
  const isBound =
    boundPhone?.countryCode === countryCode && boundPhone.nationalNumber === nationalNumber;
  return isBound ? 'duplicatePhoneNumberMessage' : null;
}
