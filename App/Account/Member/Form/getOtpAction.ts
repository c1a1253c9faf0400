/** Why a code or a link is asked for, when not to merge two accounts. */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
