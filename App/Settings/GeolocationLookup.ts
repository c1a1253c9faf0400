import { logError } from '@/Platform/log';
import { getCurrentPosition, type Position } from '@/Platform/position';
import { timeSince } from '@/Platform/timeSince';
import type { Action } from '@/Store/action';
import type { StoreState } from '@/Store/state';
import { defaultLocation, GeolocationActions } from './GeolocationRedux';

type Store = {
  dispatch(action: Action): unknown;
  getState(): Pick<StoreState, 'geolocation'>;
};

/**
 * Where the phone is. Whoever asks under a key of his own hears the stored position until the interval, in
 * milliseconds, has passed. Never fails: without a position it is the default one.
 */
export async function getGeolocation(
  { dispatch, getState }: Store,
  serviceKey = '',
  interval = 0,
): Promise<Position> {
  const { latlon, requestRecords } = getState().geolocation;
  const isFresh = timeSince(requestRecords[serviceKey] ?? 0) <= interval;
  if (interval > 0 && isFresh) return latlon;
  try {
    const position = await getCurrentPosition();
    dispatch(GeolocationActions.updateLatLon(position));
    if (interval > 0) {
      dispatch(GeolocationActions.updateRequestRecords(serviceKey));
    }
    return position;
  } catch (error) {
    logError('position', error);
    return defaultLocation;
  }
}
