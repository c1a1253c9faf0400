/*
 * Keeps the member's account in the store under `vxProfile`, reduced to the comment token. A
 * request raises `fetching`, and both outcomes lower it. The response stays `unknown` until the
 * success reducer reads it.
 */
import { fields, optional, text } from '@/Backend/read';
import { reading } from '@/Backend/unreadable';
import { defineSlice } from '@/Store/slice';

const readTokens = fields({ comment: optional(text, null) });
const readAccount = fields({
  /** With which other services know the member. */
  tokens: optional(readTokens, { comment: null }),
});
type VxProfile = ReturnType<typeof readAccount>;

/**
 * Without the cast, TypeScript would infer the type null for `profile`, and the reducer couldn't
 * store an account.
 */
const INITIAL_STATE = {
  profile: null as VxProfile | null,
  fetching: false,
};

/** The member as the profile service knows him. It is asked anew at every start. */
export const MyProfile = defineSlice(
  {
    key: 'vxProfile',
    initial: INITIAL_STATE,
    clearedBy: ['authLogout'],
  },
  (on) => ({
    getProfileRequest: on(undefined, (state) => ({ ...state, fetching: true })),
    getProfileSuccess: on(
      (profile: unknown) => ({ profile }),
      (_, { profile }) => ({
        profile: reading('the profile', () => optional(readAccount, null)(profile)),
        fetching: false,
      }),
    ),
    getProfileFailure: on(undefined, (state) => ({ ...state, fetching: false })),
  }),
);

export const { Types: MyProfileTypes, Actions: MyProfileActions } = MyProfile;

declare module '@/Store/state' {
  interface StoreState {
    vxProfile: typeof INITIAL_STATE;
  }
}
