import { later } from '@/Components/later';
import { logError } from '@/Platform/log';
import { loadFilmPlayer } from '@/Player/FilmPlayer';
import type * as phone from './laterScreens';

const { Later: ScreenOfRoute, load } = later(async () => (await import('./screens')).ScreenOfRoute);

export const screenOf = () => () => ScreenOfRoute;

let tellNews = () => {};
const newsAreThere = new Promise<void>((resolve) => {
  tellNews = resolve;
});

/** Once the reader has something to read: he may lose the network before he opens the next screen. */
export async function loadScreens() {
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  tellNews();
  await Promise.all([load(), loadFilmPlayer()]).catch((error) =>
    logError('loading the screens', error),
  );
}

const { Later: LaterAbove } = later(
  async () => {
    await newsAreThere;
    return (await import('./screens')).AboveScreens;
  },
  () => null,
);

export const AboveScreens = () => <LaterAbove />;

({ AboveScreens, loadScreens, screenOf }) satisfies typeof phone;
