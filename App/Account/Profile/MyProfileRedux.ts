import { logParseErrors } from '@/Backend/parseErrors';
import { fields, list, number, optional, text } from '@/Backend/parsers';
import type { PickedImage } from '@/Platform/Media/photoPicker';
import { defineSlice } from '@/Store/slice';

const textOrNull = optional(text, null);
const parseTokens = fields({ comment: textOrNull });
const parseAccount = fields({
  firstName: textOrNull,
  avatarurlsl: textOrNull,
  /** A value of `GenderOptions`, or 0 if not selected. */
  gender: optional(number, 0),
  /** "1990-04-17 00:00:00" */
  dateOfBirth: textOrNull,
  logins: optional(list(fields({ method: text })), []),
  /** Contains the token for the comment API. */
  tokens: optional(parseTokens, { comment: null }),
});

function parseProfile(account: unknown) {
  const parsed = logParseErrors('the profile', () => optional(parseAccount, null)(account));
  if (!parsed) return null;
  const { firstName: name, avatarurlsl: avatar, ...rest } = parsed;
  return { name, avatar, ...rest };
}

type VxProfile = NonNullable<ReturnType<typeof parseProfile>>;

/** The fields that the member can change, with the names of the profile API. */
export type ProfileParams = Readonly<{ firstName: string; gender: number; dateOfBirth: string }>;

const INITIAL_STATE = {
  profile: null as VxProfile | null,
  fetching: false,
  /** True if the last profile request has succeeded. False while a request is pending. */
  isCurrent: false,
  isUpdating: false,
  isLoadingAvatar: false,
  /** True if the last update or upload has failed. */
  error: false,
};

export type MyProfileState = typeof INITIAL_STATE;

/** Updates only the fields in `names`. The response to a change doesn't contain the other fields. */
function mergeProfileFields(
  state: MyProfileState,
  serverProfile: unknown,
  ...fieldNames: (keyof VxProfile)[]
) {
  const response = parseProfile(serverProfile);
  if (!state.profile || !response) return state.profile;
  const changes = Object.fromEntries(fieldNames.map((name) => [name, response[name]]));
  return { ...state.profile, ...changes };
}

/** The user's profile from the profile API. Not stored on the device, but fetched at each app start. */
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
    removeCommentToken: on(undefined, (state) => ({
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
        profile: mergeProfileFields(state, profile, 'name', 'gender', 'dateOfBirth'),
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
        profile: mergeProfileFields(state, profile, 'avatar'),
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
