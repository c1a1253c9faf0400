/**
 * A reader has two sign-ins, the single sign-on and the member session, and each can end alone. What belongs
 * to him says by these words which end takes it: slices in `resetOn`, workers in `cancelOn`.
 */
const ssoLogout = { type: 'AUTH_LOGOUT' };
const memberLogout = { type: 'LOGOUT_SUCCESS' };

export const logoutActions = {
  ssoLogout: [ssoLogout],
  memberLogout: [memberLogout],
  anyLogout: [ssoLogout, memberLogout],
} as const;

export type LogoutKind = keyof typeof logoutActions;
