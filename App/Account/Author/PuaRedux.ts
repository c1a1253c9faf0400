import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The authors that one author follows. `list` contains the authors that have loaded so far. */
type FollowedAuthors = { isFetching: boolean; list: readonly unknown[]; pagination?: unknown };

const NO_FOLLOWED_AUTHORS: FollowedAuthors = { isFetching: false, list: [] };

export const StateRecord = defineRecord('PuaStateRecord', {
  /** The member's author profile. Undefined if there is none. */
  myProfile: {} as unknown,
  /** The author pages that the member manages. */
  myPuas: [] as readonly unknown[],
  isMyPuasFetching: false,
  /** The authors that each author follows. The keys are author IDs. */
  followings: {} as Readonly<Record<string, FollowedAuthors>>,
});

const INITIAL_STATE = StateRecord();

type PuaState = typeof INITIAL_STATE;

const resetMyAuthorProfiles = (state: PuaState) => state.delete('myProfile').delete('myPuas');

const updateFollowedAuthors = (
  state: PuaState,
  followerId: string,
  change: (before: FollowedAuthors) => Partial<FollowedAuthors>,
) => {
  const before = state.followings[followerId] ?? NO_FOLLOWED_AUTHORS;
  return state.set('followings', {
    ...state.followings,
    [followerId]: { ...before, ...change(before) },
  });
};

/** Stores the member's author profile, the author pages that the member manages, and lists of followed authors. */
export const Pua = defineSlice(
  {
    key: 'pua',
    initial: INITIAL_STATE,
    resetOn: 'memberLogout',
    afterLogout: resetMyAuthorProfiles,
  },
  (on, sets) => ({
    getMyProfileRequest: on(),
    getMyProfileSuccess: sets('myProfile'),
    getMyProfileFailure: on(),

    getMyPuasRequest: on(undefined, (state) => state.set('isMyPuasFetching', true)),
    getMyPuasSuccess: on(
      (myPuas: readonly unknown[]) => ({ myPuas }),
      (state, { myPuas }) => state.merge({ myPuas, isMyPuasFetching: false }),
    ),
    getMyPuasFailure: on(undefined, (state) => state.set('isMyPuasFetching', false)),

    /** Fetches the next authors that an author follows. Without `pageToken`, restarts with the first page. */
    getFollowingsRequest: on(
      (authorId: string, pageToken?: string, pageSize?: number) => ({
        authorId,
        pageToken,
        pageSize,
      }),
      (state, { authorId, pageToken }) =>
        updateFollowedAuthors(state, authorId, () =>
          pageToken ? { isFetching: true } : { isFetching: true, list: [], pagination: undefined },
        ),
    ),
    getFollowingsSuccess: on(
      (authorId: string, followings: readonly unknown[], pagination: unknown) => ({
        authorId,
        followings,
        pagination,
      }),
      (state, { authorId, followings, pagination }) =>
        updateFollowedAuthors(state, authorId, ({ list }) => ({
          isFetching: false,
          list: [...list, ...followings],
          pagination,
        })),
    ),
    getFollowingsFailure: on(
      (authorId: string) => ({ authorId }),
      (state, { authorId }) =>
        updateFollowedAuthors(state, authorId, () => ({ isFetching: false })),
    ),

    resetMe: on(undefined, resetMyAuthorProfiles),
  }),
);

export const { Actions: PuaActions } = Pua;

declare module '@/Store/state' {
  interface StoreState {
    pua: PuaState;
  }
}
