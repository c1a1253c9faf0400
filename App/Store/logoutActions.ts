/**
 * A user can be signed in with single sign-on (SSO), as a member, or both. Each sign-in can end separately, so slices
 * (`resetOn`) and sagas (`cancelOn`) specify which logout resets or cancels them.
 */
const ssoLogout = { type: 'AUTH_LOGOUT' };
const memberLogout = { type: 'LOGOUT_SUCCESS' };

export const logoutActions = {
  ssoLogout: [ssoLogout],
  memberLogout: [memberLogout],
  anyLogout: [ssoLogout, memberLogout],
} as const;

export type LogoutKind = keyof typeof logoutActions;
