import type { Profile } from '../SessionRedux';

/** In place of what is not bound, or not proved yet. */
const NOTHING = '-';

export function phoneText(phone: Profile['phone'] | undefined): string {
  if (!phone?.isVerified || !phone.nationalNumber) return NOTHING;
  const { countryCode, nationalNumber } = phone;
  return countryCode ? `+${countryCode} ${nationalNumber}` : nationalNumber;
}

export const emailText = (email: Profile['email'] | undefined): string =>
  (email?.isVerified && email.address) || NOTHING;
