import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The authors that one author follows. `list` contains the authors that have loaded so far. */
type Followings = { isFetching: boolean; list: readonly unknown[]; pagination?: unknown };

const NO_FOLLOWINGS: Followings = { isFetching: false, list: [] };

export const StateRecord = defineRecord('PuaStateRecord', {
  /** The member's author profile. Undefined if there is none. */
  myProfile: {} as unknown,
  /** The author pages that the member manages. */
  myPuas: [] as readonly unknown[],
  isMyPuasFetching: false,
  /** The authors that each author follows. The keys are author IDs. */
  followings: {} as Readonly<Record<string, Followings>>,
});

const INITIAL_STATE = StateRecord();

type PuaState = typeof INITIAL_STATE;

const resetMyAuthorData = (state: PuaState) => state.delete('myProfile').delete('myPuas');

const updateFollowings = (
  state: PuaState,
  authorId: string,
  change: (before: Followings) => Partial<Followings>,
) => {
  const before = state.followings[authorId] ?? NO_FOLLOWINGS;
  return state.set('followings', {
    ...state.followings,
    [authorId]: { ...before, ...change(before) },
  });
};

/** The member's author profile and author pages, and the authors that each author follows. */
export const Pua = defineSlice(
  { key: 'pua', initial: INITIAL_STATE, resetOn: 'memberLogout', afterLogout: resetMyAuthorData },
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
        updateFollowings(state, authorId, () =>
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
        updateFollowings(state, authorId, ({ list }) => ({
          isFetching: false,
          list: [...list, ...followings],
          pagination,
        })),
    ),
    getFollowingsFailure: on(
      (authorId: string) => ({ authorId }),
      (state, { authorId }) => updateFollowings(state, authorId, () => ({ isFetching: false })),
    ),

    resetMe: on(undefined, resetMyAuthorData),
  }),
);

export const { Actions: PuaActions } = Pua;

declare module '@/Store/state' {
  interface StoreState {
    pua: PuaState;
  }
}
