import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The authors that one author follows, as far as they were asked for. */
type Followings = { isFetching: boolean; list: readonly unknown[]; pagination?: unknown };

const NONE: Followings = { isFetching: false, list: [] };

export const StateRecord = defineRecord('PuaStateRecord', {
  /** The member as an author; undefined when the service knows none. */
  myProfile: {} as unknown,
  /** The pages that the member keeps. */
  myPuas: [] as readonly unknown[],
  isMyPuasFetching: false,
  /** By author. */
  followings: {} as Readonly<Record<string, Followings>>,
});

const INITIAL_STATE = StateRecord();

type PuaState = typeof INITIAL_STATE;

const withoutMe = (state: PuaState) => state.delete('myProfile').delete('myPuas');

const follow = (
  state: PuaState,
  authorId: string,
  change: (before: Followings) => Partial<Followings>,
) => {
  const before = state.followings[authorId] ?? NONE;
  return state.set('followings', {
    ...state.followings,
    [authorId]: { ...before, ...change(before) },
  });
};

/** What the publisher's services know of the member as an author. */
export const Pua = defineSlice(
  { key: 'pua', initial: INITIAL_STATE, resetOn: 'memberLogout', afterLogout: withoutMe },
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

    /** Without a `pageToken` the list begins anew. */
    getFollowingsRequest: on(
      (authorId: string, pageToken?: string, pageSize?: number) => ({
        authorId,
        pageToken,
        pageSize,
      }),
      (state, { authorId, pageToken }) =>
        follow(state, authorId, () =>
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
        follow(state, authorId, ({ list }) => ({
          isFetching: false,
          list: [...list, ...followings],
          pagination,
        })),
    ),
    getFollowingsFailure: on(
      (authorId: string) => ({ authorId }),
      (state, { authorId }) => follow(state, authorId, () => ({ isFetching: false })),
    ),

    resetMe: on(undefined, withoutMe),
  }),
);

export const { Actions: PuaActions } = Pua;

declare module '@/Store/state' {
  interface StoreState {
    pua: PuaState;
  }
}
