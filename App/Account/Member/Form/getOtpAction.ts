/** Returns the purpose of a verification code or link, as the server requires it. Merges use "merge" instead. */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
