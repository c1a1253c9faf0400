import type { Position } from '@/Platform/position';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The answer where no position is known. */
export const defaultLocation: Position = { latitude: 0, longitude: 0 };

/** Pages have ever new addresses. */
const KEPT = 100;

const GeolocationRecord = defineRecord('GeolocationStateRecord', {
  /** The last that the device gave. */
  latlon: defaultLocation,
  /** When a page was last told, or its reader last asked, by the address of the page; the latest last. */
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
        const latest = [...others, [serviceKey, time] as const].slice(-KEPT);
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
