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
  undefinedIfEmpty,
} from './parsers';
import { getIn, isNonArrayObject, type ObjectTree, setIn } from './tree';

/** The remote config as the server sends it: all values are strings, and nested keys are joined with "_". */
export type RemoteValues = Readonly<Record<string, string>>;

/** Builds nested objects from dotted paths: `a.b` becomes `{ a: { b } }`. If two paths collide, the later one wins. */
const extractDotNotation = (flatValues: readonly (readonly [path: string, value: unknown])[]) =>
  flatValues.reduce<ObjectTree>((tree, [path, value]) => setIn(tree, path.split('.'), value), {});

/** Converts "true", "false" and numbers. An empty string becomes 0. */
function parseIfBooleanOrNumber(value: string): string | number | boolean {
  if (value === 'true' || value === 'false') return value === 'true';
  return Number.isNaN(Number(value)) ? value : Number(value);
}

export function parseAppConfigData(values: RemoteValues): RemoteAppConfig {
  const leaves = Object.entries(values).map(([key, value]) => {
    const path = key.replace('appConfig_', '').replaceAll('_', '.');
    return [path, logParseErrors(path, () => parseAppConfigValue(path, value))] as const;
  });
  // Throw only if the keys of an update prompt are missing. The app ignores prompts with invalid values.
  const isPresent = (prompt: string) => leaves.some(([path]) => path.startsWith(`${prompt}.`));
  if (!['softUpdate', 'forceUpdate'].every(isPresent))
    throw new Error('an update prompt is missing');
  const config = extractDotNotation(leaves.filter(([, value]) => value !== undefined));
  // The cast is safe: `parseAppConfigValue` has checked the type of each value.
  return config as RemoteAppConfig;
}

/**
 * Parses a value of the app config. Returns undefined if the app doesn't know the setting or its type is wrong, but throws
 * for an invalid list.
 */
function parseAppConfigValue(path: string, value: string): unknown {
  const example = getIn(appConfigExamples, path.split('.'));
  if (Array.isArray(example))
    return undefinedIfEmpty(list(getConfigListItemParser(path)))(
      parseIfBooleanOrNumber(value) && JSON.parse(value),
    );
  // `example` has the type of the setting. Don't convert text settings, even if the value looks like a number.
  if (typeof example !== 'string')
    return parsersByType[typeof example]?.(parseIfBooleanOrNumber(value));
  return path.endsWith('Update.message') ? unescapeLineBreaks(value) : value;
}

const parsersByType: Partial<Record<string, Parser<unknown>>> = {
  number: optional(number, undefined),
  boolean: optional(flag, undefined),
};

const parseTab = fields({ label: text, feed: optional(text, '') });
const getConfigListItemParser = (listPath: string): Parser<unknown> =>
  listPath === 'notificationCenterTabs' ? parseTab : text;
const unescapeLineBreaks = (value: string) => value.replaceAll('\\n', '\n');

export function parseAdConfigData(values: RemoteValues): AdConfig {
  const placements = extractDotNotation(
    Object.entries(values).map(([key, value]) => [
      getNestedConfigPath(key),
      value && parseIfBooleanOrNumber(value),
    ]),
  );
  const group = (placement: string): ObjectTree => {
    const found = placements[placement];
    if (!isNonArrayObject(found)) throw new Error(`${placement} is missing`);
    return found;
  };
  const nameOf = (placement: string) => String(group(placement).name ?? '');
  const lists = Object.keys(placements).filter(isListAdPlacement);
  return {
    ...Object.fromEntries(
      lists.map((placement) => [placement, parseListAdSlots(group(placement))]),
    ),
    SPLASH: { adTag: nameOf('OPENING_SPLASH') },
    VIDEO: { prerollVastUrl: nameOf('VIDEO_PREROLL_VASTURL') },
    ARTICLE_DETAIL_DEFAULT: parseDisplayAdConfigData(group('ARTICLE_DETAIL_DEFAULT')),
    PHOTO_STORY_DEFAULT: parseDisplayAdConfigData(group('PHOTOSTORY_DEFAULT')),
    PHOTO_STORY_OVERLAY_AD: parseDisplayAdConfigData(group('PHOTOSTORY_OVERLAY_AD')),
    LIVE_EVENT: placements.LIVE_EVENT ? parseListAdSlots(group('LIVE_EVENT'))[0] : undefined,
  };
}

const isListAdPlacement = (placement: string) => /^LIST_|^ISSUE_DETAIL$/.test(placement);

/**
 * Converts a key to a path: "adConfig_LIST_CATEGORY_35_sizes_2" to "LIST_CATEGORY_35.sizes.2".
 * Only splits at "_" before a lowercase name or a final number.
 */
function getNestedConfigPath(adConfigKey: string): string {
  const steps = adConfigKey.replace('adConfig_', '').split('_');
  const isUpperCase = (step = '') => step === step.toUpperCase();
  return steps.reduce((path, step, index) => {
    const isInnerNumber = !Number.isNaN(Number(step)) && index < steps.length - 1;
    const isOneName = isInnerNumber || (isUpperCase(steps[index - 1]) && isUpperCase(step));
    return path + (isOneName ? '_' : '.') + step;
  });
}

/** Parses the ad slots of a list. If a list has several slots, their keys are numbered: `pos_1`, `pos_2` and so on. */
function parseListAdSlots(group: ObjectTree): AdSlot[] {
  const { pos, sizes } = group;
  if (!isNonArrayObject(sizes)) return [parseDisplayAdConfigData(group)];
  const count = Math.max(
    ...[pos, sizes].filter(isNonArrayObject).map((entries) => Object.keys(entries).length),
  );
  return Array.from({ length: count }, (_, index) => {
    const entry = String(index + 1);
    return parseDisplayAdConfigData({
      name: isNonArrayObject(pos) ? `_lrec_${entry}` : getIn(group, ['name', entry]),
      pos: isNonArrayObject(pos) ? pos[entry] : 0,
      sizes: sizes[entry],
    });
  });
}

const parseDisplayAdConfigData = ({ name = '', pos = '', sizes }: ObjectTree): AdSlot => ({
  adTag: String(name),
  positions: String(pos),
  sizes: undefinedIfEmpty(list(parseAdSize))(JSON.parse(String(sizes) || 'null')) ?? [],
});

const parseAdSize: Parser<AdSize> = (value) => {
  const [width, height] = list(number)(value);
  return [number(width), number(height)];
};
