import type { PhoneOtpAction, Profile } from '../SessionRedux';

/** Why a code is asked for, when not for a merge. */
export function getPhoneOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: Profile['phone'] | undefined,
): PhoneOtpAction {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
