import { logError } from '@/Platform/log';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { getCurrentPosition, type Position } from '@/Platform/position';
import type { Action } from '@/Store/action';
import type { StoreState } from '@/Store/state';
import { defaultLocation, GeolocationActions } from './GeolocationRedux';

type Store = {
  dispatch(action: Action): unknown;
  getState(): Pick<StoreState, 'geolocation'>;
};

/**
 * Returns the device's position, or `defaultLocation` if the position is unavailable.
 * Returns the stored position if the last request for `serviceKey` was less than `interval` milliseconds ago.
 */
export async function getGeolocation(
  { dispatch, getState }: Store,
  serviceKey = '',
  interval = 0,
): Promise<Position> {
  const { latlon, requestRecords } = getState().geolocation;
  const isFresh = millisecondsSince(requestRecords[serviceKey] ?? 0) <= interval;
  if (interval > 0 && isFresh) return latlon;
  try {
    const position = await getCurrentPosition();
    dispatch(GeolocationActions.updateLatLon(position));
    if (interval > 0) {
      dispatch(GeolocationActions.updateRequestRecords(serviceKey));
    }
    return position;
  } catch (error) {
    logError('getting the position', error);
    return defaultLocation;
  }
}
