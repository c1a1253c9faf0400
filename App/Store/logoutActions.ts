// A user can be signed in with single sign-on (SSO), as a member, or both. Each sign-in can end separately.
const ssoLogout = { type: 'AUTH_LOGOUT' };
const memberLogout = { type: 'LOGOUT_SUCCESS' };

/** The logouts that can reset a slice (`resetOn`) or cancel a saga (`cancelOn`). */
export const logoutActions = {
  ssoLogout: [ssoLogout],
  memberLogout: [memberLogout],
  anyLogout: [ssoLogout, memberLogout],
} as const;

export type LogoutKind = keyof typeof logoutActions;
