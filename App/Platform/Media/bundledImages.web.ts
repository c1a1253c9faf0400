import type * as phone from './bundledImages';

/**
 * For the browser the bundler names the file for plain screens alone; those for dense ones lie
 * beside it.
 */
export function forDensity(address: string, density: number): string {
  const scale = Math.min(Math.ceil(density), 3);
  return scale > 1 ? address.replace(/\.\w+$/, `@${scale}x$&`) : address;
}

export const defineImages: typeof phone.defineImages = (files) => {
  for (const name in files) {
    const file = files[name];
    if (typeof file !== 'object' || !file.uri) continue;
    const uri = forDensity(file.uri, window.devicePixelRatio);
    files[name] = { ...file, uri };
    fetchAhead(uri);
  }
  return files;
};

/** In milliseconds. Until then the network belongs to the start. */
const START = 4000;

const toCome: string[] = [];

/**
 * A browser asks for a picture when it is first drawn: without a network, new screens would have no buttons.
 * One comes after the other, so that what the reader opens meanwhile has to wait for none.
 */
function fetchAhead(address: string) {
  if (toCome.push(address) === 1) void fetchRow();
}

async function fetchRow() {
  await new Promise((resolve) => setTimeout(resolve, START));
  for (let next = toCome[0]; next; next = toCome[0]) {
    try {
      await (await fetch(next, { priority: 'low' })).blob();
    } catch {
      // An ad blocker refuses some for good. Others fail because the network has just gone, and the browser may
      // not know it yet.
      const isBack = new Promise((resolve) => addEventListener('online', resolve, { once: true }));
      void isBack.then(() => fetchAhead(next));
      if (!navigator.onLine) await isBack;
    }
    toCome.shift();
  }
}

({ defineImages }) satisfies typeof phone;
