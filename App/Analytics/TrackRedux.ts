/*
 * Posts a report about an opened push notification to the `track` endpoint and keeps the outcome
 * in the store. Dispatching `trackPostRequest` clears the last error and carries the report to the
 * `postTrack` saga, which sends it and answers with the success or the failure action.
 */
import { Map } from 'immutable';
import { buildConfig } from '@/Backend/buildConfig';
import { defineClient, post } from '@/Backend/client';
import { isTimeout } from '@/Backend/http';
import type { ActionOf } from '@/Store/action';
import { put, type SagaGenerator } from '@/Store/effects';
import { takeEvery } from '@/Store/sagas';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = Map({ error: null as true | null, fetching: false });

/** Reports opened push notifications to the publisher's tracking service. */
export const Track = defineSlice(
  { key: 'track', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    trackPostRequest: on(
      (report: PushReport) => ({ report }),
      (state) => state.set('error', null),
    ),
    trackPostSuccess: on(undefined, (state) => state.set('error', null)),
    trackPostFailure: on(undefined, (state) => state.set('error', true)),
  }),
);

export const { Actions: TrackActions } = Track;

/** The request body. Fields that the push notification doesn't contain are omitted. */
type PushReport = {
  uid: string;
  siteid: number;
  action: string;
  message?: string;
  url?: string;
  push_id?: string;
};

const TrackApi = defineClient(
  {
    baseUrl: 'TRACK_BASE_URL',
    headers: () => ({ 'x-api-key': buildConfig.X_API_KEY }),
    // A request that timed out may already have reached the server, so sending it again could
    // count the same opening twice.
    retry: (failed) => !isTimeout(failed),
  },
  { postTrack: (report: PushReport) => post('track', { json: report }) },
);
const trackApi = TrackApi.create();

function* postTrack({ report }: ActionOf<typeof TrackActions.trackPostRequest>): SagaGenerator {
  // Only `ok` is read, so the store learns that a report failed, but not why.
  const { ok } = yield* trackApi.postTrack(report);
  yield* put(ok ? TrackActions.trackPostSuccess() : TrackActions.trackPostFailure());
}

export const trackSagas = [takeEvery(TrackActions.trackPostRequest, postTrack)];

/**
 * Merges the slice's state into the global `StoreState` type, so that `getState().track` is typed.
 */
declare module '@/Store/state' {
  interface StoreState {
    track: typeof INITIAL_STATE;
  }
}
