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

/** The phone's position. Rejects on a timeout or without permission. */
export async function getCurrentPosition(): Promise<Position> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(
      () => reject(new Error('Could not determine the position in time')),
      TIMEOUT,
    );
  });
  try {
    const { coords } = await Promise.race([findRecentPosition(timeout), timeout]);
    return { latitude: coords.latitude, longitude: coords.longitude };
  } finally {
    clearTimeout(timer);
  }
}

const findRecentPosition = async (timeout: Promise<never>) =>
  (await getLastKnownPositionAsync({ maxAge: MAXIMUM_AGE })) ??
  (os === 'ios'
    ? watchForRecentPosition(timeout)
    : getCurrentPositionAsync({
        accuracy: Accuracy.High,
        // Don't show Android's dialog about disabled location services: the user would see it at each launch.
        mayShowUserSettingsDialog: false,
      }));

/** Returns the first recent position. On iOS, a single request can take up to 10 s to find a more accurate one. */
async function watchForRecentPosition(timeout: Promise<never>): Promise<LocationObject> {
  let resolvePosition: (location: LocationObject) => void;
  const found = new Promise<LocationObject>((resolve) => {
    resolvePosition = resolve;
  });
  const search = await watchPositionAsync({ accuracy: Accuracy.High }, (location) => {
    // The first result can be an old position, so ignore positions older than `MAXIMUM_AGE`.
    if (Date.now() - location.timestamp <= MAXIMUM_AGE) resolvePosition(location);
  });
  try {
    return await Promise.race([found, timeout]);
  } finally {
    search.remove();
  }
}
