import type * as phone from './pictures';

/**
 * For the browser the bundler names the file for plain screens alone; those for dense ones lie
 * beside it.
 */
export function forDensity(address: string, density: number): string {
  const scale = Math.min(Math.ceil(density), 3);
  return scale > 1 ? address.replace(/\.\w+$/, `@${scale}x$&`) : address;
}

export const pictures: typeof phone.pictures = (files) => {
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

let row: Promise<unknown> | undefined;

/**
 * A browser asks for a picture when it is first drawn: without a network, new screens would have no buttons.
 * One comes after the other, so that what the reader opens meanwhile has to wait for none.
 */
function fetchAhead(address: string) {
  row ??= new Promise((resolve) => setTimeout(resolve, START));
  row = row.then(async () => {
    try {
      await (await fetch(address, { priority: 'low' })).blob();
    } catch {
      addEventListener('online', () => fetchAhead(address), { once: true });
    }
  });
}

({ pictures }) satisfies typeof phone;
