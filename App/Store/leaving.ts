/**
 * A reader has two sign-ins, the single sign-on and the member session, and each can end alone. What belongs
 * to him says by these words which end takes it: slices in `clearedBy`, workers in `endedBy`.
 */
const signOnEnd = { type: 'AUTH_LOGOUT' };
const memberEnd = { type: 'LOGOUT_SUCCESS' };

export const leavings = {
  signOnEnd: [signOnEnd],
  memberEnd: [memberEnd],
  anyEnd: [signOnEnd, memberEnd],
} as const;

export type Leaving = keyof typeof leavings;
