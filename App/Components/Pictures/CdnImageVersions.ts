/*
 * The content delivery network cuts a picture to the version that its address asks for:
 * `?v=w640r16_9` is 640 wide and 16:9. "wall" stands for all widths.
 */

const widths = [1920, 1760, 1600, 1440, 1280, 1120, 960, 800, 640, 480, 320];
const ratios = ['', 'r16_9', 'r4_3', 'r1'];

const DEFAULT = 'w1920';

/** The versions of one width, each with its size in a `srcset`. */
const sizes = new Map(
  widths.flatMap((width) => ratios.map((ratio) => [`w${width}${ratio}`, `${width}w`])),
);

/** All names by their upper-case form. */
const VERSIONS: Readonly<Record<string, string>> = Object.fromEntries(
  [...sizes.keys(), ...ratios.map((ratio) => `wall${ratio}`)].map((name) => [
    name.toUpperCase(),
    name,
  ]),
);

function getCdnUrl(address: string | null | undefined, version: string): string | null {
  if (address == null) return null;
  const wanted = version.replace(/^wall/, DEFAULT);
  return `${address}?v=${sizes.has(wanted) ? wanted : DEFAULT}`;
}

const formatSrcset = (address: string | null | undefined, versions: readonly string[]) =>
  versions
    .map((version) => `${getCdnUrl(address, version)} ${sizes.get(version) ?? sizes.get(DEFAULT)}`)
    .join(',');

export const getMediaAttr = (address: string | null | undefined, version: string) => ({
  srcset: formatSrcset(address, versionsIn(version)),
  src: getCdnUrl(address, version),
});

function versionsIn(version: string): string[] {
  if (!(version.toUpperCase() in VERSIONS)) return [DEFAULT];
  if (!version.startsWith('wall')) return [version];
  return widths.map((width) => version.replace('wall', `w${width}`));
}
