/**
 * Returns the purpose of a verification code or link, which the server requires. Don't use it for merges: they need
 * "merge".
 */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
