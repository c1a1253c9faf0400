import type { AdConfig, AdSize, AdSlot } from './DefaultAdConfig';
import { appConfigExamples, type RemoteAppConfig } from './DefaultAppConfig';
import { fields, flag, list, number, optional, type Read, text } from './read';
import { isTree, type Tree, valueAt, withValueAt } from './tree';
import { reading } from './unreadable';

/** Remote values come as texts, one for each leaf: its key spells the path, "_" between the steps. */
export type RemoteValues = Readonly<Record<string, string>>;

/** Builds a tree of values by their dotted paths. Where two paths collide, the later wins. */
const extractDotNotation = (values: readonly (readonly [path: string, value: unknown])[]) =>
  values.reduce<Tree>((tree, [path, value]) => withValueAt(tree, path.split('.'), value), {});

/** What the text looks like: a number (so does an empty one), true, false, or else itself. */
function typed(value: string): string | number | boolean {
  if (value === 'true' || value === 'false') return value === 'true';
  return Number.isNaN(Number(value)) ? value : Number(value);
}

export function parseAppConfigData(values: RemoteValues): RemoteAppConfig {
  const leaves = Object.entries(values).map(([key, value]) => {
    const path = key.replace('appConfig_', '').replaceAll('_', '.');
    return [path, reading(path, () => readAppValue(path, value))] as const;
  });
  const config = extractDotNotation(leaves.filter(([, value]) => value !== undefined));
  if (!config.softUpdate || !config.forceUpdate) throw new Error('an update prompt is missing');
  // Each value was read in the type of its place.
  return config as RemoteAppConfig;
}

/** Undefined when it has not the type of its place. A list that cannot be read fails the whole. */
function readAppValue(path: string, value: string): unknown {
  const example = valueAt(appConfigExamples, path.split('.'));
  if (Array.isArray(example))
    return typed(value) ? list(entryOf(path))(JSON.parse(value)) : undefined;
  return readers[typeof example]?.(path.endsWith('Update.message') ? withLineBreaks(value) : value);
}

const readers: Partial<Record<string, (value: string) => unknown>> = {
  // A link or a version stays a text even when it is empty or looks like a number.
  string: (value) => value,
  number: (value) => optional(number, undefined)(typed(value)),
  boolean: (value) => optional(flag, undefined)(typed(value)),
  undefined: typed,
};

const tab = fields({ label: text, feed: optional(text, '') });
const entryOf = (path: string): Read<unknown> => (path === 'notificationCenterTabs' ? tab : text);
const withLineBreaks = (value: string) => value.replaceAll('\\n', '\n');

export function parseAdConfigData(values: RemoteValues): AdConfig {
  const places = extractDotNotation(
    Object.entries(values).map(([key, value]) => [adPath(key), value && typed(value)]),
  );
  const group = (place: string): Tree => {
    const found = places[place];
    if (!isTree(found)) throw new Error(`${place} is missing`);
    return found;
  };
  const nameOf = (place: string) => String(group(place).name ?? '');
  const lists = Object.keys(places).filter((place) => /^LIST_|^ISSUE_DETAIL$/.test(place));
  return {
    ...Object.fromEntries(lists.map((place) => [place, slotsOf(group(place))])),
    SPLASH: { adTag: nameOf('OPENING_SPLASH') },
    VIDEO: { prerollVastUrl: nameOf('VIDEO_PREROLL_VASTURL') },
    ARTICLE_DETAIL_DEFAULT: parseDisplayAdConfigData(group('ARTICLE_DETAIL_DEFAULT')),
    PHOTO_STORY_DEFAULT: parseDisplayAdConfigData(group('PHOTOSTORY_DEFAULT')),
    PHOTO_STORY_OVERLAY_AD: parseDisplayAdConfigData(group('PHOTOSTORY_OVERLAY_AD')),
    LIVE_EVENT: places.LIVE_EVENT ? slotsOf(group('LIVE_EVENT'))[0] : undefined,
  };
}

/** LIST_CATEGORY_35_sizes_2 is LIST_CATEGORY_35.sizes.2: capitals and inner numbers are one name. */
function adPath(key: string): string {
  const steps = key.replace('adConfig_', '').split('_');
  const isUpperCase = (step = '') => step === step.toUpperCase();
  return steps.reduce((path, step, at) => {
    const isInnerNumber = !Number.isNaN(Number(step)) && at < steps.length - 1;
    const isOneName = isInnerNumber || (isUpperCase(steps[at - 1]) && isUpperCase(step));
    return path + (isOneName ? '_' : '.') + step;
  });
}

/** The fields of several slots are numbered from 1; a single slot goes without numbers. */
function slotsOf(group: Tree): AdSlot[] {
  const { pos, sizes } = group;
  if (!isTree(sizes)) return [parseDisplayAdConfigData(group)];
  const count = Math.max(
    ...[pos, sizes].filter(isTree).map((entries) => Object.keys(entries).length),
  );
  return Array.from({ length: count }, (_, at) => {
    const entry = String(at + 1);
    return parseDisplayAdConfigData({
      name: isTree(pos) ? `_lrec_${entry}` : valueAt(group, ['name', entry]),
      pos: isTree(pos) ? pos[entry] : 0,
      sizes: sizes[entry],
    });
  });
}

const parseDisplayAdConfigData = ({ name = '', pos = '', sizes }: Tree): AdSlot => ({
  adTag: String(name),
  positions: String(pos),
  sizes: list(size)(JSON.parse(String(sizes))),
});

const size: Read<AdSize> = (value) => {
  const [width, height] = list(number)(value);
  return [number(width), number(height)];
};
