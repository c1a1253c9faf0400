import dayjs from 'dayjs';
import zhCn from 'dayjs/locale/zh-cn';
import zhTw from 'dayjs/locale/zh-tw';
import { onAppStateChange } from '@/Platform/appState';
import { LANGUAGE_CURRENT } from './LanguageConstants';
import { getLocale, t } from './translator';

/** A `Date`, or a Unix timestamp in seconds as a number or string. 0, null and undefined mean "no time". */
export type Time = Date | number | string | null | undefined;

/** Converts a time. Returns `NaN` for a missing time, so that it isn't shown as 1970. */
const toMilliseconds = (time: Time) =>
  time instanceof Date ? time.getTime() : (Number(time) || Number.NaN) * SECOND;

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Returns a relative time such as "3小时前", or the date after one day. In components, use `useTimeAgo()`. */
export function distanceFromNow(time: Time, dateFormat: string): string {
  const age = Date.now() - toMilliseconds(time);
  if (age < MINUTE) return t('justNow');
  if (age < HOUR) return t('minuteAgo', { count: Math.trunc(age / MINUTE) });
  if (age < DAY) return t('hourAgo', { count: Math.trunc(age / HOUR) });
  return utcToLocalDateTime(time, dateFormat);
}

/** Returns how long `first` is before or after `second`: " 3 小时后". Returns an empty string if a time is missing. */
export function distanceBetweenTimes(first: Time, second: Time): string {
  const ahead = toMilliseconds(first) - toMilliseconds(second);
  if (Number.isNaN(ahead)) return '';
  if (ahead > -MINUTE && ahead < SECOND) return t('justNow');
  const distance = Math.abs(ahead);
  const suffix = t(ahead < 0 ? 'ago' : 'after');
  if (distance < HOUR) {
    return t('minute', { count: Math.max(1, Math.trunc(distance / MINUTE)) }) + suffix;
  }
  if (distance < DAY) return t('hour', { count: Math.trunc(distance / HOUR) }) + suffix;
  return t('day', { count: Math.trunc(distance / DAY) }) + suffix;
}

/** Formats a time in the device's time zone. Returns an empty string if the time is missing. */
export function utcToLocalDateTime(time: Time, dateFormat: string): string {
  const date = dayjs(toMilliseconds(time));
  return date.isValid() ? date.format(dateFormat) : '';
}

export const getFormattedDateString = utcToLocalDateTime;
export const getMonthFromTimestamp = (seconds: number) => toLocalDate(seconds).month() + 1;
export const getYearFromTimestamp = (seconds: number) => toLocalDate(seconds).year();
const toLocalDate = (seconds: number) => dayjs(seconds * SECOND);

/** Formats the duration of a video: "02:05", or "1:02:05" from one hour on. */
export function secondToDuration(seconds: number): string {
  const twoDigits = (value: number) => String(Math.trunc(value)).padStart(2, '0');
  const hours = Math.trunc(seconds / 3600);
  const rest = `${twoDigits((seconds % 3600) / 60)}:${twoDigits(seconds % 60)}`;
  return hours > 0 ? `${hours}:${rest}` : rest;
}

export const getWeekday = (date: Date | number) =>
  dayjs(date)
    .locale(getLocale() === LANGUAGE_CURRENT.TW ? zhTw : zhCn)
    .format('ddd');
export const getFormatedDate = (date: Date | number) => dayjs(date).format('YYYY-MM-DD');

/** Returns the number of full days (24 hours) since the date. */
export const getDayDiffFromNow = (date: Date | number) =>
  Math.trunc((Date.now() - dayjs(date).valueOf()) / DAY);

const DATE_WITH_ZONE =
  /^(\d{4}-\d\d-\d\d)[ T]([\d:]+(?:\.\d{1,3})?)\d* ?(?:UTC|GMT|Z|([+-]\d\d):?(\d\d)?)$/;

/** Parses dates such as "2026-12-28 10:00:00 +0800". Converts them to ISO format, which the JS engine requires. */
export const parseServerDate = (text: string): Date =>
  dayjs(
    text.replace(
      DATE_WITH_ZONE,
      (_, day: string, time: string, hours?: string, minutes = '00') =>
        `${day}T${time}${hours ? `${hours}:${minutes}` : 'Z'}`,
    ),
  ).toDate();

export const nowInSeconds = () => Math.trunc(Date.now() / SECOND);

/** Removes the time that some servers append to a birthday. */
export const getBirthday = (birthdayWithTime: string | null | undefined) =>
  birthdayWithTime?.split(' ')[0] ?? '';

export function parseBirth(text: string): Date {
  if (text.length !== 10) throw new Error('only accept dob as format: 2017-01-01');
  const [year, month, day] = text.split('-');
  return new Date(Number(year), Number(month) - 1, Number(day));
}

export function parseDob(text: string): Date {
  if (text.length !== 8) throw new Error('only accept dob as format: 20170101');
  return new Date(Number(text.slice(0, 4)), Number(text.slice(4, 6)) - 1, Number(text.slice(6)));
}

// Update the time zone when the user returns to the app, for example after a flight.
onAppStateChange((state) => {
  // Use a random date: the JS engine only checks for a new time zone when it handles a date that isn't cached.
  if (state === 'active') new Date(Math.random() * 2 ** 41).getHours();
});
