import type * as phone from './bundledImages';

/** Returns the image's URL for the screen's pixel density. The bundler only provides the URL of the `@1x` file. */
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

/** Prefetches an image for use offline. Loads one image at a time, to leave bandwidth for other requests. */
function prefetchImage(url: string) {
  if (prefetchQueue.push(url) === 1) void runPrefetchQueue();
}

async function runPrefetchQueue() {
  await new Promise((resolve) => setTimeout(resolve, PREFETCH_DELAY));
  for (let next = prefetchQueue[0]; next; next = prefetchQueue[0]) {
    try {
      await (await fetch(next, { priority: 'low' })).blob();
    } catch {
      // Retry when the browser is online again, not at once: an ad blocker may have blocked the request.
      const online = new Promise((resolve) => addEventListener('online', resolve, { once: true }));
      void online.then(() => prefetchImage(next));
      if (!navigator.onLine) await online;
    }
    prefetchQueue.shift();
  }
}

({ defineImages }) satisfies typeof phone;
