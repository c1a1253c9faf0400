import type { Position } from '@/Platform/position';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** Used if the device's position is unavailable. */
export const defaultLocation: Position = { latitude: 0, longitude: 0 };

/** Maximum number of web pages in `requestRecords`. If there are more, the oldest entries are removed. */
const MAX_RECORDS = 100;

const GeolocationRecord = defineRecord('GeolocationStateRecord', {
  /** The last known position of the device. */
  latlon: defaultLocation,
  /** When each web page last requested the device's position. The keys are the URLs of the pages. Newest last. */
  requestRecords: {} as Readonly<Record<string, number>>,
});

const INITIAL_STATE = GeolocationRecord();

export const Geolocation = defineSlice(
  { key: 'geolocation', initial: INITIAL_STATE, stored: {}, resetOn: 'nothing' },
  (on) => ({
    updateLatLon: on(
      (position: Position) => ({ position }),
      (state, { position: { latitude, longitude } }) =>
        state.set('latlon', { latitude, longitude }),
    ),
    updateRequestRecords: on(
      (serviceKey: string) => ({ serviceKey, time: Date.now() }),
      (state, { serviceKey, time }) => {
        const others = Object.entries(state.requestRecords).filter(([key]) => key !== serviceKey);
        const latest = [...others, [serviceKey, time] as const].slice(-MAX_RECORDS);
        return state.set('requestRecords', Object.fromEntries(latest));
      },
    ),
  }),
);

export const { Actions: GeolocationActions } = Geolocation;

declare module '@/Store/state' {
  interface StoreState {
    geolocation: typeof INITIAL_STATE;
  }
}
