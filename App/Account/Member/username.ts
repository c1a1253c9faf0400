/** The limit of the text fields, in characters. The server's limit is stricter: see `getUsernameError`. */
export const usernameMaxLength = 32;

/** The server's rules for nicknames. Null if the name is valid. Non-ASCII characters count twice. */
export function getUsernameError(name: string) {
  if (name !== name.trim()) return 'blockedUsername.containsSpaceEnds';
  const nonAsciiLength = name.replace(/[ -~]/g, '').length;
  return name.length + nonAsciiLength > usernameMaxLength
    ? 'blockedUsername.excessMaxLength'
    : null;
}
