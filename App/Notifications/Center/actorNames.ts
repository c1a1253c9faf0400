/*
 * Merges the people behind several activities into one phrase, so that a notification can name
 * them together. Each activity's data is first narrowed to one language; the names found there are
 * deduplicated and then joined.
 */
import { t } from '@/I18n/translator';
import { type LocaleMap, localizedContent } from './localizedContent';
import { NotificationCenterConstants } from './NotificationCenterConstants';
import type { NotificationData } from './NotificationItem';

const { ACTOR_NAME } = NotificationCenterConstants;

/**
 * `flatMap` drops `[]`, so undefined and empty names vanish; a `Set` keeps the order of first
 * appearance.
 */
export const getUniqueNames = (names: readonly (string | undefined)[]): string[] => [
  ...new Set(names.flatMap((name) => name || [])),
];

/**
 * Names at most two: 甲, 乙, 丙, 丁 gives 甲、乙 and then a count of 2 for `others`.
 */
function aggregateNames([first = '', second, ...others]: readonly string[]): string {
  if (second === undefined) return first;
  if (others.length === 0) return first + t('and') + second;
  return `${first}、${second}${t('andAnother')}${others.length}${t('person')}`;
}

/** Returns the data of a notification's first activity, in which `ActorName` combines the names from all activities. */
export function dataWithAggregatedActorName(
  actorCount: number,
  activities: readonly { data?: LocaleMap<NotificationData | undefined> }[],
): NotificationData | undefined {
  const [first, ...others] = activities.map(({ data }) => data && localizedContent(data));
  if (!first || !(ACTOR_NAME in first) || actorCount <= 1) return first;
  const names = getUniqueNames([first, ...others].map((data) => data?.[ACTOR_NAME]));
  return { ...first, [ACTOR_NAME]: aggregateNames(names) };
}
