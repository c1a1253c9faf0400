/** What the member service answers when a phone number is bound or two accounts are merged. */
export const AccountErrorCodes = {
  CODE_WRONG_OR_USED: 30003,
  /** The number belongs to another account; the two can be merged. */
  BIND_PHONE_USED: 40013,

  // A merge failed: the account has a number already, the other login is unknown, it could not be saved.
  ALREADY_HAS_PHONE: 30015,
  LOGIN_NOT_FOUND: 30016,
  LOGIN_SAVE_FAILED: 30017,
} as const;

export const isMergeError = (code: number | null): boolean =>
  code !== null &&
  code >= AccountErrorCodes.ALREADY_HAS_PHONE &&
  code <= AccountErrorCodes.LOGIN_SAVE_FAILED;
