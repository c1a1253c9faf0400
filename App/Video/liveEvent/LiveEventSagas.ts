import { parseResponse } from '@/Backend/client';
import { newsfeed } from '@/Backend/clients';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { takeLatestBy } from '@/Store/sagas';
import { parseLiveEvent } from './LiveEvent';
import { LiveEventActions } from './LiveEventRedux';

type Request = ActionOf<typeof LiveEventActions.liveEventRequest>;

function* getLiveEvent({ screen, code, isAutomatic }: Request): SagaGenerator {
  const answer = parseResponse(yield* newsfeed.getLiveEvent(code), parseLiveEvent);
  if (answer.ok) return yield* put(LiveEventActions.liveEventSuccess(screen, answer.data));
  yield* put(LiveEventActions.liveEventFailure(screen, answer.problem));
  // Where there is no event yet, its place says so.
  const isHeld = yield* select((state) => state.liveEvent.get(screen)?.liveEvent !== undefined);
  if (isHeld && !isAutomatic) yield* put(ToastrActions.addToast(t('errorHappenRetry'), 'ERROR'));
}

export const liveEventSagas = [
  takeLatestBy(
    LiveEventActions.liveEventRequest,
    ({ screen }) => screen,
    getLiveEvent,
    (error, { screen }) => LiveEventActions.liveEventFailure(screen, String(error)),
  ),
];
