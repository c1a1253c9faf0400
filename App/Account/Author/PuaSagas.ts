/*
 * Answers the three request actions of the author slice. A worker calls its API, parses the answer
 * and puts a success or failure action, which the reducers turn into stored data and fetching
 * flags. `puaSagas` registers the workers together and ties them to the member's logout.
 */
import { parseResponse } from '@/Backend/client';
import { fields, list, optional, unchecked } from '@/Backend/parsers';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { cancelOn, takeLatest, takeLatestBy } from '@/Store/sagas';
import { PrmApi, PuaApi, puaTokenSelector } from './PuaApi';
import { PuaActions } from './PuaRedux';

const puaApi = PuaApi.create();
const prmApi = PrmApi.create();

/**
 * An absent list counts as empty, so the reducer that spreads `followings` gets an array.
 */
const listOrNone = optional(list(unchecked), []);
const parseMe = fields({ author: unchecked });
const parseFollowings = fields({ followings: listOrNone, pagination: unchecked });

const showGenericErrorToast = () =>
  put(ToastrActions.addToast(t('puaGenericErrorMessage'), 'ERROR'));

function* getMyProfile(): SagaGenerator {
  // Without an author token, no request goes out and neither success nor failure follows. Nothing
  // stays pending, as this request sets no fetching flag.
  if (!(yield* select(puaTokenSelector))) return;
  const response = parseResponse(yield* puaApi.getMyProfile(), parseMe);
  yield* put(
    response.ok
      ? PuaActions.getMyProfileSuccess(response.data.author)
      : PuaActions.getMyProfileFailure(),
  );
}

function* getMyPuas(): SagaGenerator {
  const response = parseResponse(yield* prmApi.getMyPuas(), listOrNone);
  if (response.ok) return yield* put(PuaActions.getMyPuasSuccess(response.data));
  yield* showGenericErrorToast();
  // Ends the fetching flag and leaves `myPuas` as it was.
  yield* put(PuaActions.getMyPuasFailure());
}

function* getFollowings({
  authorId,
  pageToken,
  pageSize = 18,
}: ActionOf<typeof PuaActions.getFollowingsRequest>): SagaGenerator {
  const response = parseResponse(
    yield* puaApi.getFollowings(authorId, { pageToken, pageSize }),
    parseFollowings,
  );
  if (response.ok) {
    // The reducer appends these authors to its list. A first page starts clean because the request
    // action, sent without `pageToken`, has already emptied that list.
    const { followings, pagination } = response.data;
    return yield* put(PuaActions.getFollowingsSuccess(authorId, followings, pagination));
  }
  yield* showGenericErrorToast();
  yield* put(PuaActions.getFollowingsFailure(authorId));
}

/**
 * Logout also resets the slice, so a worker still running then must not store the former member's
 * data afterwards.
 */
export const puaSagas = cancelOn(
  'memberLogout',
  takeLatest(PuaActions.getMyProfileRequest, getMyProfile, () => PuaActions.getMyProfileFailure()),
  takeLatest(PuaActions.getMyPuasRequest, getMyPuas, () => PuaActions.getMyPuasFailure()),
  takeLatestBy(
    PuaActions.getFollowingsRequest,
    ({ authorId }) => authorId,
    getFollowings,
    (_, { authorId }) => PuaActions.getFollowingsFailure(authorId),
  ),
);
