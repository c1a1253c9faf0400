import { lazyComponent } from '@/Components/lazyComponent';
import { logError } from '@/Platform/log';
import { waitUntilIdle } from '@/Platform/waitUntilIdle';
import { preloadVideoPlayer } from '@/Player/LazyVideoPlayer';
import type * as phone from './lazyScreens';

/** In milliseconds. The overlays load after the first news list, or after this time if the list doesn't load. */
const OVERLAYS_TIMEOUT = 10_000;

let allowOverlays = () => {};
const overlaysAllowed = new Promise<void>((resolve) => {
  allowOverlays = resolve;
  setTimeout(resolve, OVERLAYS_TIMEOUT);
});

const { Component: LazyScreen, load } = lazyComponent(async () => {
  // `./screens` also contains the overlays, so they no longer need to wait for the first news list.
  allowOverlays();
  return (await import('./screens')).CurrentRouteScreen;
});

export const createRouteScreenGetter = () => () => LazyScreen;

export async function loadScreens() {
  await waitUntilIdle();
  allowOverlays();
  await Promise.all([load(), preloadVideoPlayer()]).catch((error) =>
    logError('loading the screens', error),
  );
}

const { Component: LazyOverlays } = lazyComponent(
  async () => {
    await overlaysAllowed;
    return (await import('./screens')).GlobalOverlays;
  },
  () => null,
);

export const GlobalOverlays = () => <LazyOverlays />;

({ GlobalOverlays, loadScreens, createRouteScreenGetter }) satisfies typeof phone;
