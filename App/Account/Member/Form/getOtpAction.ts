/** Returns the `action` for requesting a verification code or link. Don't use it for merges: they need "merge". */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
