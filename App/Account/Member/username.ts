/** The maximum length of a name in text fields. The server's limit is stricter: see `getUsernameError`. */
export const usernameMaxLength = 32;

/** Checks a nickname against the server's rules. Returns null if it is valid. Non-ASCII characters count twice. */
export function getUsernameError(name: string) {
  if (name !== name.trim()) return 'blockedUsername.containsSpaceEnds';
  const nonAsciiLength = name.replace(/[ -~]/g, '').length;
  return name.length + nonAsciiLength > usernameMaxLength
    ? 'blockedUsername.excessMaxLength'
    : null;
}
