import type { AdConfig, AdSize, AdSlot } from './DefaultAdConfig';
import { appConfigExamples, type RemoteAppConfig } from './DefaultAppConfig';
import { logParseErrors } from './parseErrors';
import {
  fields,
  flag,
  list,
  number,
  optional,
  type Parser,
  text,
  unchecked,
  undefinedIfEmpty,
} from './parsers';
import { isTree, type Tree, valueAt, withValueAt } from './tree';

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
    return [path, logParseErrors(path, () => readAppValue(path, value))] as const;
  });
  // A prompt of which nothing can be read is there all the same, and asks nobody.
  const isThere = (prompt: string) => leaves.some(([path]) => path.startsWith(`${prompt}.`));
  if (!['softUpdate', 'forceUpdate'].every(isThere)) throw new Error('an update prompt is missing');
  const config = extractDotNotation(leaves.filter(([, value]) => value !== undefined));
  // Each value was read in the type of its place.
  return config as RemoteAppConfig;
}

/** Undefined when it has not the type of its place. A list that cannot be read fails the whole. */
function readAppValue(path: string, value: string): unknown {
  const example = valueAt(appConfigExamples, path.split('.'));
  if (Array.isArray(example))
    return undefinedIfEmpty(list(entryOf(path)))(typed(value) && JSON.parse(value));
  // A link or a version stays a text even when it is empty or looks like a number.
  if (typeof example !== 'string') return readers[typeof example]?.(typed(value));
  return path.endsWith('Update.message') ? withLineBreaks(value) : value;
}

const readers: Partial<Record<string, Parser<unknown>>> = {
  string: optional(text, undefined),
  number: optional(number, undefined),
  boolean: optional(flag, undefined),
  undefined: unchecked,
};

/** What was parsed before and stored since. A value without the type of its place counts as not set. */
export function readAppConfig(config: Tree, examples: Tree = appConfigExamples): RemoteAppConfig {
  const read = (name: string, value: unknown): unknown => {
    const example = valueAt(examples, [name]);
    if (isTree(example)) return isTree(value) ? readAppConfig(value, example) : undefined;
    if (Array.isArray(example)) return optional(list(entryOf(name)), undefined)(value);
    return readers[typeof example]?.(value);
  };
  const values = Object.entries(config).map(([name, value]) => [name, read(name, value)] as const);
  return Object.fromEntries(values.filter(([, value]) => value !== undefined));
}

const tab = fields({ label: text, feed: optional(text, '') });
const entryOf = (path: string): Parser<unknown> => (path === 'notificationCenterTabs' ? tab : text);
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
  const lists = Object.keys(places).filter(isListPlace);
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

const isListPlace = (place: string) => /^LIST_|^ISSUE_DETAIL$/.test(place);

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
  sizes: undefinedIfEmpty(list(size))(JSON.parse(String(sizes) || 'null')) ?? [],
});

const size: Parser<AdSize> = (value) => {
  const [width, height] = list(number)(value);
  return [number(width), number(height)];
};

const slot: Parser<AdSlot> = fields({
  adTag: text,
  positions: text,
  width: optional(number, undefined),
  height: optional(number, undefined),
  sizes: list(size),
});
const slotOrNone = optional(slot, undefined);

const readPlaces = fields({
  SPLASH: optional(fields({ adTag: text }), undefined),
  VIDEO: optional(fields({ prerollVastUrl: text }), undefined),
  ARTICLE_DETAIL_DEFAULT: slotOrNone,
  PHOTO_STORY_DEFAULT: slotOrNone,
  PHOTO_STORY_OVERLAY_AD: slotOrNone,
  LIVE_EVENT: slotOrNone,
});

/** What was parsed before and stored since. A slot that cannot be read is left out. */
export function readAdConfig(config: AdConfig): AdConfig {
  const lists = Object.entries(config).filter(([place]) => isListPlace(place));
  return {
    ...config,
    ...Object.fromEntries(lists.map(([place, slots]) => [place, optional(list(slot), [])(slots)])),
    ...readPlaces(config),
  };
}
