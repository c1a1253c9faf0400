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
    if (typeof file === 'object' && file.uri)
      files[name] = { ...file, uri: forDensity(file.uri, window.devicePixelRatio) };
  }
  return files;
};

({ pictures }) satisfies typeof phone;
