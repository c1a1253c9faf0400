/** Returns why the user requests a verification code or link. The member API calls this value `action`. */
export function getOtpPurpose(
  isAuthenticateAction: boolean | undefined,
  boundContact: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!boundContact) return 'bind';
  return boundContact.isVerified ? 'change' : 'verify';
}
