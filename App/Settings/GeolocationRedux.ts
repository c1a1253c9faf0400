import type { Position } from '@/Platform/position';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The answer where no position is known. */
export const defaultLocation: Position = { latitude: 0, longitude: 0 };

const GeolocationRecord = defineRecord('GeolocationStateRecord', {
  /** The last that the device gave. */
  latlon: defaultLocation,
  /** When a page was last told, or its reader last asked, by the address of the page. */
  requestRecords: {} as Readonly<Record<string, number>>,
});

const INITIAL_STATE = GeolocationRecord();

export const Geolocation = defineSlice(
  { key: 'geolocation', initial: INITIAL_STATE, stored: {}, clearedBy: 'nothing' },
  (on) => ({
    updateLatLon: on(
      (position: Position) => ({ position }),
      (state, { position: { latitude, longitude } }) =>
        state.set('latlon', { latitude, longitude }),
    ),
    updateRequestRecords: on(
      (serviceKey: string) => ({ serviceKey, time: Date.now() }),
      (state, { serviceKey, time }) =>
        state.set('requestRecords', { ...state.requestRecords, [serviceKey]: time }),
    ),
  }),
);

export const { Actions: GeolocationActions } = Geolocation;

declare module '@/Store/state' {
  interface StoreState {
    geolocation: typeof INITIAL_STATE;
  }
}
