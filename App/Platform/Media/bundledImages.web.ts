import type * as phone from './bundledImages';

/**
 * Returns the URL of the image file for the screen's pixel density. In browsers, the bundler only provides the URL
 * of the `@1x` file.
 */
export function getUrlForDensity(url: string, density: number): string {
  const scale = Math.min(Math.ceil(density), 3);
  return scale > 1 ? url.replace(/\.\w+$/, `@${scale}x$&`) : url;
}

export const defineImages: typeof phone.defineImages = (files) => {
  for (const name in files) {
    const file = files[name];
    if (typeof file !== 'object' || !file.uri) continue;
    const uri = getUrlForDensity(file.uri, window.devicePixelRatio);
    files[name] = { ...file, uri };
    prefetchImage(uri);
  }
  return files;
};

/** In milliseconds after launch. Earlier prefetching would slow down the launch. */
const PREFETCH_DELAY = 4000;

const prefetchQueue: string[] = [];

/**
 * Prefetches the image, so that new screens have their icons even if the device is offline. Loads one image at a
 * time, to leave bandwidth for what the user opens.
 */
function prefetchImage(url: string) {
  if (prefetchQueue.push(url) === 1) void runPrefetchQueue();
}

async function runPrefetchQueue() {
  await new Promise((resolve) => setTimeout(resolve, PREFETCH_DELAY));
  for (let next = prefetchQueue[0]; next; next = prefetchQueue[0]) {
    try {
      await (await fetch(next, { priority: 'low' })).blob();
    } catch {
      // Retry when the browser is online again. Don't retry at once: an ad blocker may have blocked the request, or the
      // device has just gone offline.
      const online = new Promise((resolve) => addEventListener('online', resolve, { once: true }));
      void online.then(() => prefetchImage(next));
      if (!navigator.onLine) await online;
    }
    prefetchQueue.shift();
  }
}

({ defineImages }) satisfies typeof phone;
