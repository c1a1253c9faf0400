import { logParseErrors } from '@/Backend/parseErrors';
import { fields, list, number, optional, text } from '@/Backend/parsers';
import type { PickedImage } from '@/Platform/Media/photoPicker';
import { defineSlice } from '@/Store/slice';

const textOrNull = optional(text, null);
const parseTokens = fields({ comment: textOrNull });
const parseAccount = fields({
  firstName: textOrNull,
  avatarurlsl: textOrNull,
  /** One of `GenderOptions`, or 0 when he has not said. */
  gender: optional(number, 0),
  /** "1990-04-17 00:00:00" */
  dateOfBirth: textOrNull,
  logins: optional(list(fields({ method: text })), []),
  /** With which other services know the member. */
  tokens: optional(parseTokens, { comment: null }),
});

function parseProfile(account: unknown) {
  const read = logParseErrors('the profile', () => optional(parseAccount, null)(account));
  if (!read) return null;
  const { firstName: name, avatarurlsl: avatar, ...rest } = read;
  return { name, avatar, ...rest };
}

type VxProfile = NonNullable<ReturnType<typeof parseProfile>>;

/** What the member can change of it, by the names of the service. */
export type ProfileParams = Readonly<{ firstName: string; gender: number; dateOfBirth: string }>;

const INITIAL_STATE = {
  profile: null as VxProfile | null,
  fetching: false,
  /** It has come since it was last asked for: no older answer can undo a change any more. */
  isCurrent: false,
  isUpdating: false,
  isLoadingAvatar: false,
  /** The last change did not come about. */
  error: false,
};

export type MyProfileState = typeof INITIAL_STATE;

/** Answers to a change tell of what was changed only. */
function keep(state: MyProfileState, account: unknown, ...changed: (keyof VxProfile)[]) {
  const told = parseProfile(account);
  if (!state.profile || !told) return state.profile;
  const news = Object.fromEntries(changed.map((field) => [field, told[field]]));
  return { ...state.profile, ...news };
}

/** The member as the profile service knows him. It is asked anew at every start. */
export const MyProfile = defineSlice(
  {
    key: 'vxProfile',
    initial: INITIAL_STATE,
    resetOn: 'ssoLogout',
  },
  (on) => ({
    getProfileRequest: on(undefined, (state) => ({ ...state, fetching: true, isCurrent: false })),
    getProfileSuccess: on(
      (profile: unknown) => ({ profile }),
      (state, { profile: account }) => {
        const profile = parseProfile(account);
        return { ...state, profile, fetching: false, isCurrent: profile !== null };
      },
    ),
    getProfileFailure: on(undefined, (state) => ({ ...state, fetching: false })),
    commentTokenLost: on(undefined, (state) => ({
      ...state,
      profile: state.profile && { ...state.profile, tokens: { comment: null } },
    })),

    updateMyProfileRequest: on(
      (profileParams: ProfileParams) => ({ profileParams }),
      (state) => ({ ...state, isUpdating: true, error: false }),
    ),
    updateMyProfileSuccess: on(
      (profile: unknown) => ({ profile }),
      (state, { profile }) => ({
        ...state,
        profile: keep(state, profile, 'name', 'gender', 'dateOfBirth'),
        isUpdating: false,
      }),
    ),
    updateMyProfileError: on(undefined, (state) => ({ ...state, isUpdating: false, error: true })),

    uploadAvatarRequest: on(
      (profileParams: PickedImage) => ({ profileParams }),
      (state) => ({ ...state, isLoadingAvatar: true, error: false }),
    ),
    uploadAvatarSuccess: on(
      (profile: unknown) => ({ profile }),
      (state, { profile }) => ({
        ...state,
        profile: keep(state, profile, 'avatar'),
        isLoadingAvatar: false,
      }),
    ),
    uploadAvatarError: on(undefined, (state) => ({
      ...state,
      isLoadingAvatar: false,
      error: true,
    })),
  }),
);

export const { Actions: MyProfileActions } = MyProfile;

declare module '@/Store/state' {
  interface StoreState {
    vxProfile: MyProfileState;
  }
}
