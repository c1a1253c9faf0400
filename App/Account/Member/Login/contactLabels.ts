import type { Profile } from '../SessionRedux';

/** Shown if the phone number or email address is missing or not verified. */
const PLACEHOLDER = '-';

export function getVerifiedPhoneOrPlaceholder(phone: Profile['phone'] | undefined): string {
  if (!phone?.isVerified || !phone.nationalNumber) return PLACEHOLDER;
  const { countryCode, nationalNumber } = phone;
  return countryCode ? `+${countryCode} ${nationalNumber}` : nationalNumber;
}

export const getVerifiedEmailOrPlaceholder = (email: Profile['email'] | undefined): string =>
  (email?.isVerified && email.address) || PLACEHOLDER;
