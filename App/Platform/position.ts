import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  type LocationObject,
  watchPositionAsync,
} from 'expo-location';
import { os } from './os';

/** In degrees. */
export type Position = { latitude: number; longitude: number };

const MAXIMUM_AGE = 10_000;
const TIMEOUT = 15_000;

/** Where the phone is. Fails when it does not know in time, or may not tell. */
export async function getCurrentPosition(): Promise<Position> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, refuse) => {
    timer = setTimeout(() => refuse(new Error('The position did not come in time')), TIMEOUT);
  });
  try {
    const { coords } = await Promise.race([locate(late), late]);
    return { latitude: coords.latitude, longitude: coords.longitude };
  } finally {
    clearTimeout(timer);
  }
}

const locate = async (late: Promise<never>) =>
  (await getLastKnownPositionAsync({ maxAge: MAXIMUM_AGE })) ??
  (os === 'ios'
    ? firstFound(late)
    : getCurrentPositionAsync({
        accuracy: Accuracy.High,
        // Each start asks for the place: who has switched it off would be asked to switch it on each time.
        mayShowUserSettingsDialog: false,
      }));

/** Asked for a single place, an iPhone goes on looking for a better one, indoors for up to 10 s. */
async function firstFound(late: Promise<never>): Promise<LocationObject> {
  let find: (place: LocationObject) => void;
  const found = new Promise<LocationObject>((resolve) => {
    find = resolve;
  });
  const search = await watchPositionAsync({ accuracy: Accuracy.High }, (place) => {
    // The search begins with where the phone was last.
    if (Date.now() - place.timestamp <= MAXIMUM_AGE) find(place);
  });
  try {
    return await Promise.race([found, late]);
  } finally {
    search.remove();
  }
}
