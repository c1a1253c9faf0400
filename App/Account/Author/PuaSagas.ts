import { readAnswer } from '@/Backend/client';
import { anything, fields, list, optional } from '@/Backend/read';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type Steps, select } from '@/Store/effects';
import { endedBy, latest, latestBy } from '@/Store/worker';
import { PrmApi, PuaApi, puaTokenSelector } from './PuaApi';
import { PuaActions } from './PuaRedux';

const puaApi = PuaApi.create();
const prmApi = PrmApi.create();

const listOrNone = optional(list(anything), []);
const readMe = fields({ author: anything });
const readFollowings = fields({ followings: listOrNone, pagination: anything });

const tellOfFailure = () => put(ToastrActions.addToast(t('puaGenericErrorMessage'), 'ERROR'));

function* getMyProfile(): Steps {
  if (!(yield* select(puaTokenSelector))) return;
  const answer = readAnswer(yield* puaApi.getMyProfile(), readMe);
  yield* put(
    answer.ok
      ? PuaActions.getMyProfileSuccess(answer.data.author)
      : PuaActions.getMyProfileFailure(),
  );
}

function* getMyPuas(): Steps {
  const answer = readAnswer(yield* prmApi.getMyPuas(), listOrNone);
  if (answer.ok) return yield* put(PuaActions.getMyPuasSuccess(answer.data));
  yield* tellOfFailure();
  yield* put(PuaActions.getMyPuasFailure());
}

function* getFollowings({
  authorId,
  pageToken,
  pageSize = 18,
}: ActionOf<typeof PuaActions.getFollowingsRequest>): Steps {
  const answer = readAnswer(
    yield* puaApi.getFollowings(authorId, { pageToken, pageSize }),
    readFollowings,
  );
  if (answer.ok) {
    const { followings, pagination } = answer.data;
    return yield* put(PuaActions.getFollowingsSuccess(authorId, followings, pagination));
  }
  yield* tellOfFailure();
  yield* put(PuaActions.getFollowingsFailure(authorId));
}

export const puaWorkers = endedBy(
  'memberEnd',
  latest(PuaActions.getMyProfileRequest, getMyProfile, () => PuaActions.getMyProfileFailure()),
  latest(PuaActions.getMyPuasRequest, getMyPuas, () => PuaActions.getMyPuasFailure()),
  latestBy(
    PuaActions.getFollowingsRequest,
    ({ authorId }) => authorId,
    getFollowings,
    (_, { authorId }) => PuaActions.getFollowingsFailure(authorId),
  ),
);
