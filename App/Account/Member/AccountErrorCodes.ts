/** Error codes of the member API for binding a phone number and merging two accounts. */
export const AccountErrorCodes = {
  CODE_WRONG_OR_USED: 30003,
  /** The number belongs to another account. The user can merge the two accounts. */
  BIND_PHONE_USED: 40013,

  // Error codes for a failed merge of two accounts.
  ALREADY_HAS_PHONE: 30015,
  LOGIN_NOT_FOUND: 30016,
  LOGIN_SAVE_FAILED: 30017,
} as const;

export const isMergeError = (code: number | null): boolean =>
  code !== null &&
  code >= AccountErrorCodes.ALREADY_HAS_PHONE &&
  code <= AccountErrorCodes.LOGIN_SAVE_FAILED;
