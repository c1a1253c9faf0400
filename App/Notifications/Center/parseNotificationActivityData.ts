/*
 * Validates one untyped group from the server and reduces it to a single notification. The group
 * supplies the id, time and flags; the content comes from its first activity, along one of two
 * paths chosen by that activity's version. Newer activities bring their own localized texts, while
 * old ones get icon and message from a table. On both paths the remaining activities serve mainly
 * to collect the names of people.
 */
import {
  fields,
  flag,
  list,
  number,
  optional,
  ParseError,
  type Parser,
  record,
  text,
  unchecked,
  undefinedIfEmpty,
} from '@/Backend/parsers';
import { t } from '@/I18n/translator';
import { dataWithAggregatedActorName, getUniqueNames } from './actorNames';
import { legacyMessages } from './legacyMessages';
import { type LocaleMap, localizedContent } from './localizedContent';
import type { NotificationItem } from './NotificationItem';

const optionalText = optional(text, undefined);
const parseLocaleMap = <Content>(parse: Parser<Content>): Parser<LocaleMap<Content>> =>
  record(parse);

/**
 * Activities stay unchecked here, since their shape depends on a version that is read later. A
 * missing time becomes '', hence an invalid date, and the list leaves such a notification out.
 */
const parseGroup = fields({
  id: text,
  activities: list(unchecked),
  actor_count: optional(number, 0),
  updated_at: optional(text, ''),
  is_seen: optional(flag, false),
  is_read: optional(flag, false),
});
type Group = Parser.Output<typeof parseGroup>;

const parseVersion = fields({ version: optionalText });

const parseLegacyActivity = fields({
  actionCode: optional(text, ''),
  actorName: optional(text, ''),
  parentContent: optional(text, ''),
  title: optional(text, ''),
  clapCount: optional(number, 0),
  objectUrl: optionalText,
  objectImgUrl: optionalText,
  deepLink: optionalText,
});

/**
 * Separate from the parser below, because it runs on every activity of a group, the other only on
 * the first. Emptiness is allowed at both levels: no map at all, or nothing for a locale.
 */
const parseData = fields({
  data: undefinedIfEmpty(parseLocaleMap(undefinedIfEmpty(record(optionalText)))),
});

const parseV2Activity = fields({
  categories: unchecked,
  style: optional(number, 0),
  icon: optional(text, ''),
  titles: undefinedIfEmpty(parseLocaleMap(optionalText)),
  contents: parseLocaleMap(optionalText),
  images: optional(list(fields({ url: text, isVideo: optional(flag, false) })), undefined),
  url: optionalText,
});

/** Turns a group of similar activities into one notification. Throws if the group is invalid. */
export function parseNotificationActivityData(value: unknown): NotificationItem {
  const group = parseGroup(value);
  const [firstActivity] = group.activities;
  if (firstActivity === undefined) throw new ParseError('has no activity');
  // Anything but exactly '2.0', a missing version included, is read as the old format.
  const parseContent =
    parseVersion(firstActivity).version === '2.0' ? parseV2Notification : parseLegacyNotification;
  return {
    id: group.id,
    updatedAt: parseUtcTime(group.updated_at),
    isSeen: group.is_seen,
    isRead: group.is_read,
    ...parseContent(group, firstActivity),
  };
}

type Content = Omit<NotificationItem, 'id' | 'updatedAt' | 'isSeen' | 'isRead'>;

function parseV2Notification({ actor_count, activities }: Group, firstActivity: unknown): Content {
  const { titles, contents, ...rest } = parseV2Activity(firstActivity);
  return {
    ...rest,
    title: titles && localizedContent(titles),
    message: localizedContent(contents),
    data: dataWithAggregatedActorName(actor_count, [
      parseData(firstActivity),
      ...list(parseData)(activities.slice(1)),
    ]),
  };
}

function parseLegacyNotification({ activities }: Group, firstActivity: unknown): Content {
  const { actionCode, objectUrl, objectImgUrl, deepLink, ...activity } =
    parseLegacyActivity(firstActivity);
  const { icon, message } = legacyMessages.get(actionCode) ?? { icon: 'general' };
  // Counting happens after duplicates are gone: 甲, 乙, 甲 leaves one other person, so the names read
  // 甲和另外1人.
  const [name = '', ...others] = getUniqueNames(
    list(parseLegacyActivity)(activities).map((one) => one.actorName),
  );
  const names = others.length ? name + t('andAnother') + others.length + t('person') : name;
  return {
    style: 2,
    icon,
    message: message?.(names, activity, activities.length === 1) ?? '',
    articleId: objectUrl?.split('/').at(-1) || undefined,
    images: objectImgUrl ? [{ url: objectImgUrl, isVideo: false }] : [],
    url: deepLink,
  };
}

/** Parses a UTC time without a time zone. Removes extra decimals, because some phones can parse only three. */
const parseUtcTime = (time: string) =>
  new Date(time.replace(/(\.\d{3})\d+/, '$1').replace(/(T[\d:.]+)$/, '$1Z'));
