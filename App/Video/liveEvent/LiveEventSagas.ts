/*
 * Requests a live event and puts the parsed result or the problem into the store, under the route
 * key of the screen that asked.
 */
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
  // The parser throws on a body with `errors`, which turns a response with a success status into a
  // failure here.
  const response = parseResponse(yield* newsfeed.getLiveEvent(code), parseLiveEvent);
  if (response.ok) return yield* put(LiveEventActions.liveEventSuccess(screen, response.data));
  yield* put(LiveEventActions.liveEventFailure(screen, response.problem));
  // Show a toast only if an event is stored. Otherwise, the screen itself shows the error.
  const isStored = yield* select((state) => state.liveEvent.get(screen)?.liveEvent !== undefined);
  // The failure action leaves a stored event in place, so it can still be found after that action.
  // If the screen has been closed, nothing is stored and no toast appears.
  if (isStored && !isAutomatic) yield* put(ToastrActions.addToast(t('errorHappenRetry'), 'ERROR'));
}

export const liveEventSagas = [
  takeLatestBy(
    LiveEventActions.liveEventRequest,
    ({ screen }) => screen,
    getLiveEvent,
    (error, { screen }) => LiveEventActions.liveEventFailure(screen, String(error)),
  ),
];
