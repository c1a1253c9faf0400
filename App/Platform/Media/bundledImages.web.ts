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
    files[name] = { ...file, uri: getUrlForDensity(file.uri, window.devicePixelRatio) };
  }
  return files;
};

({ defineImages }) satisfies typeof phone;
