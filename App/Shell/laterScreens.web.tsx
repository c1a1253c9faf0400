import { lazyComponent } from '@/Components/lazyComponent';
import { logError } from '@/Platform/log';
import { whenIdle } from '@/Platform/whenIdle';
import { preloadVideoPlayer } from '@/Player/LazyVideoPlayer';
import type * as phone from './laterScreens';

/** In milliseconds: who gets no news at a start needs what lies over the screens all the same. */
const PATIENCE = 10_000;

let tellNews = () => {};
const newsAreThere = new Promise<void>((resolve) => {
  tellNews = resolve;
  setTimeout(resolve, PATIENCE);
});

const { Component: ScreenOfRoute, load } = lazyComponent(async () => {
  // A link may open a screen before there are news.
  tellNews();
  return (await import('./screens')).ScreenOfRoute;
});

export const screenOf = () => () => ScreenOfRoute;

export async function loadScreens() {
  await whenIdle();
  tellNews();
  await Promise.all([load(), preloadVideoPlayer()]).catch((error) =>
    logError('loading the screens', error),
  );
}

const { Component: LaterAbove } = lazyComponent(
  async () => {
    await newsAreThere;
    return (await import('./screens')).AboveScreens;
  },
  () => null,
);

export const AboveScreens = () => <LaterAbove />;

({ AboveScreens, loadScreens, screenOf }) satisfies typeof phone;
