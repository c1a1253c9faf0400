import type { Login, LoginMethod } from './readMember';

export const hasBound = (logins: readonly Login[], method: LoginMethod): boolean =>
  logins.some((login) => login.method === method);

/** In characters for the fields that take a nickname; the service counts as `isUsernameValid` does. */
export const usernameMaxLength = 32;

/** Why the service would refuse the nickname; nothing when it is fine. */
export function isUsernameValid(name: string) {
  if (name !== name.trim()) return 'usernameContainsSpaceEnds';
  const wide = name.replace(/[ -~]/g, '').length;
  return name.length + wide > usernameMaxLength ? 'usernameExcessMaxLength' : undefined;
}

export type UsernameError = NonNullable<ReturnType<typeof isUsernameValid>>;
