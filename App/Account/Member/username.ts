/** In characters for the fields that take a nickname; the service counts as `getUsernameRefusal` does. */
export const usernameMaxLength = 32;

/** Why the service would refuse the nickname; null when it is fine. */
export function getUsernameRefusal(name: string) {
  if (name !== name.trim()) return 'blockedUsername.containsSpaceEnds';
  const wide = name.replace(/[ -~]/g, '').length;
  return name.length + wide > usernameMaxLength ? 'blockedUsername.excessMaxLength' : null;
}
