/** The purpose of a verification code or link. Merging two accounts has its own action: "merge". */
export function getOtpAction(
  isAuthenticateAction: boolean | undefined,
  bound: { isVerified: boolean } | null | undefined,
) {
  if (isAuthenticateAction) return 'authenticate';
  if (!bound) return 'bind';
  return bound.isVerified ? 'change' : 'verify';
}
