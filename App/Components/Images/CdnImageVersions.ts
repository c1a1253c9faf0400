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

function getCdnUrl(address: string | null | undefined, version: string): string | null {
  if (address == null) return null;
  const wanted = version.replace(/^wall/, DEFAULT);
  return `${address}?v=${sizes.has(wanted) ? wanted : DEFAULT}`;
}

const formatSrcset = (address: string | null | undefined, versions: readonly string[]) =>
  versions.map((version) => `${getCdnUrl(address, version)} ${sizes.get(version)}`).join(',');

export const getMediaAttr = (address: string | null | undefined, version: string) => ({
  srcset: formatSrcset(address, versionsIn(version)),
  src: getCdnUrl(address, version),
});

function versionsIn(version: string): string[] {
  const versions = version.startsWith('wall')
    ? widths.map((width) => version.replace('wall', `w${width}`))
    : [version];
  return versions.every((one) => sizes.has(one)) ? versions : [DEFAULT];
}
