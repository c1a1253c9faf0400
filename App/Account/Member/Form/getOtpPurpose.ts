/**
 * Returns why the user requests a verification code or link. The member API expects this value as `action`. Never
 * returns "merge": to merge two accounts, pass "merge" to the API without calling this function.
 */
export function getOtpPurpose(
  isAuthenticateAction: boolean | undefined,
  boundContact: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!boundContact) return 'bind';
  return boundContact.isVerified ? 'change' : 'verify';
}
