import type { Profile } from '../SessionRedux';

/** Shown if the contact is not bound or not verified. */
const PLACEHOLDER = '-';

export function getVerifiedPhoneLabel(phone: Profile['phone'] | undefined): string {
  if (!phone?.isVerified || !phone.nationalNumber) return PLACEHOLDER;
  const { countryCode, nationalNumber } = phone;
  return countryCode ? `+${countryCode} ${nationalNumber}` : nationalNumber;
}

export const getVerifiedEmailLabel = (email: Profile['email'] | undefined): string =>
  (email?.isVerified && email.address) || PLACEHOLDER;
