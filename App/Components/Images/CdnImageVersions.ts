/*
 * The version in an image URL defines its size. For example, `?v=w640r16_9` is 640 pixels wide, with a ratio of 16:9.
 * The version "wallr16_9" is a wildcard for all widths. `getMediaAttr` converts it to a `srcset`.
 */

const widths = [1920, 1760, 1600, 1440, 1280, 1120, 960, 800, 640, 480, 320];
const ratios = ['', 'r16_9', 'r4_3', 'r1'];

const DEFAULT = 'w1920';

/** Maps each image version to its `srcset` descriptor, for example "w640r16_9" to "640w". */
const sizes = new Map(
  widths.flatMap((width) => ratios.map((ratio) => [`w${width}${ratio}`, `${width}w`])),
);

function getCdnUrl(url: string | null | undefined, version: string): string | null {
  if (url == null) return null;
  const requested = version.replace(/^wall/, DEFAULT);
  return `${url}?v=${sizes.has(requested) ? requested : DEFAULT}`;
}

const formatSrcset = (url: string | null | undefined, versions: readonly string[]) =>
  versions.map((version) => `${getCdnUrl(url, version)} ${sizes.get(version)}`).join(',');

export const getMediaAttr = (url: string | null | undefined, version: string) => ({
  srcset: formatSrcset(url, expandWidthWildcard(version)),
  src: getCdnUrl(url, version),
});

function expandWidthWildcard(version: string): string[] {
  const versions = version.startsWith('wall')
    ? widths.map((width) => version.replace('wall', `w${width}`))
    : [version];
  return versions.every((one) => sizes.has(one)) ? versions : [DEFAULT];
}
