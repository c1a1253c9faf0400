/**
 * Returns the purpose of a verification code or link, as the member API expects it. For merges, use "merge" instead.
 */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  boundContact: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!boundContact) return 'bind';
  return boundContact.isVerified ? 'change' : 'verify';
}
