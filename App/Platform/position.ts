import { Accuracy, getCurrentPositionAsync, getLastKnownPositionAsync } from 'expo-location';

/** In degrees. */
export type Position = { latitude: number; longitude: number };

const MAXIMUM_AGE = 10_000;
const TIMEOUT = 15_000;

/** Where the phone is. Fails when it does not know in time, or may not tell. */
export async function readPosition(): Promise<Position> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, refuse) => {
    timer = setTimeout(() => refuse(new Error('The position did not come in time')), TIMEOUT);
  });
  try {
    const { coords } = await Promise.race([locate(), late]);
    return { latitude: coords.latitude, longitude: coords.longitude };
  } finally {
    clearTimeout(timer);
  }
}

const locate = async () =>
  (await getLastKnownPositionAsync({ maxAge: MAXIMUM_AGE })) ??
  getCurrentPositionAsync({
    accuracy: Accuracy.High,
    // Each start asks for the place: who has switched it off would be asked to switch it on each time.
    mayShowUserSettingsDialog: false,
  });
