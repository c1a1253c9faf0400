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

const listOrNone = optional(list(unchecked), []);
const parseMe = fields({ author: unchecked });
const parseFollowings = fields({ followings: listOrNone, pagination: unchecked });

const tellOfFailure = () => put(ToastrActions.addToast(t('puaGenericErrorMessage'), 'ERROR'));

function* getMyProfile(): SagaGenerator {
  if (!(yield* select(puaTokenSelector))) return;
  const answer = parseResponse(yield* puaApi.getMyProfile(), parseMe);
  yield* put(
    answer.ok
      ? PuaActions.getMyProfileSuccess(answer.data.author)
      : PuaActions.getMyProfileFailure(),
  );
}

function* getMyPuas(): SagaGenerator {
  const answer = parseResponse(yield* prmApi.getMyPuas(), listOrNone);
  if (answer.ok) return yield* put(PuaActions.getMyPuasSuccess(answer.data));
  yield* tellOfFailure();
  yield* put(PuaActions.getMyPuasFailure());
}

function* getFollowings({
  authorId,
  pageToken,
  pageSize = 18,
}: ActionOf<typeof PuaActions.getFollowingsRequest>): SagaGenerator {
  const answer = parseResponse(
    yield* puaApi.getFollowings(authorId, { pageToken, pageSize }),
    parseFollowings,
  );
  if (answer.ok) {
    const { followings, pagination } = answer.data;
    return yield* put(PuaActions.getFollowingsSuccess(authorId, followings, pagination));
  }
  yield* tellOfFailure();
  yield* put(PuaActions.getFollowingsFailure(authorId));
}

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
