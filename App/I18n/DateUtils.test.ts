/*
 * Checks the date helpers against a frozen clock, in simplified and traditional Chinese. Expected
 * dates are built from local date parts, so the results don't depend on the time zone of the
 * machine. Tables probe the limits at which a text changes its unit. The last two tests stand in
 * for the device: one makes `Date` as strict as Hermes, the other plays app state changes to the
 * listener.
 */
import { onAppStateChange } from '@/Platform/appState';
import {
  distanceBetweenTimes,
  distanceFromNow,
  getDayDiffFromNow,
  getWeekday,
  parseBirth,
  parseDob,
  parseServerDate,
  secondToDuration,
  type Time,
} from './DateUtils';
import { setLocale } from './translator';

// `DateUtils` registers its listener on import. The mock records that call, and the last test
// takes the listener from it.
jest.mock('@/Platform/appState', () => ({ onAppStateChange: jest.fn() }));

/**
 * Noon on Monday, 20 May 2024, local time. Being far from midnight, 24 hours earlier is still the
 * previous calendar day even if the clocks change.
 */
const NOW = new Date(2024, 4, 20, 12).getTime();
/**
 * Counts in seconds like the timestamps under test, whereas `DateUtils` counts in milliseconds.
 */
const SECOND = 1;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const fromNow = (seconds: number) => NOW / 1000 + seconds;

// Several tests switch to traditional Chinese, so the locale is set again before each one.
beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  setLocale('zh-Hans');
});
afterEach(() => jest.useRealTimers());

// Ages are truncated: 86,399,999 ms is one millisecond short of a day and gives 23 hours. A future
// time has a negative age and counts as "just now". Missing times become `NaN`, fail every
// comparison and end as an empty string.
test.each<[Time, string, string]>([
  [fromNow(10 * MINUTE), '刚刚', '剛剛'],
  [fromNow(-59 * SECOND), '刚刚', '剛剛'],
  [fromNow(-60 * SECOND), '1分钟前', '1分鐘前'],
  [String(fromNow(-HOUR + SECOND)), '59分钟前', '59分鐘前'],
  [fromNow(-HOUR), '1小时前', '1小時前'],
  [new Date(NOW - 86_399_999), '23小时前', '23小時前'],
  [fromNow(-24 * HOUR), '2024-05-19', '2024-05-19'],
  [0, '', ''],
  ['', '', ''],
  [undefined, '', ''],
])('distanceFromNow(%s)', (time, simplified, traditional) => {
  expect(distanceFromNow(time, 'YYYY-MM-DD')).toBe(simplified);
  setLocale('zh-Hant-TW');
  expect(distanceFromNow(time, 'YYYY-MM-DD')).toBe(traditional);
});

// 30 seconds ahead truncates to 0 minutes but is raised to 1, and 47 hours truncate to 1 day. The
// leading space is part of the expected text.
test.each<[Time, string]>([
  [fromNow(30 * SECOND), ' 1 分钟后'],
  [fromNow(0), '刚刚'],
  [fromNow(-59 * SECOND), '刚刚'],
  [fromNow(-90 * SECOND), ' 1 分钟前'],
  [fromNow(HOUR), ' 1 小时后'],
  [fromNow(-47 * HOUR), ' 1 日前'],
  [fromNow(48 * HOUR), ' 2 日后'],
  [null, ''],
])('distanceBetweenTimes(%s, now)', (time, text) => {
  expect(distanceBetweenTimes(time, new Date())).toBe(text);
});

test.each([
  [0, '00:00'],
  [125, '02:05'],
  [3599, '59:59'],
  [3725, '1:02:05'],
  [36125, '10:02:05'],
])('a video of %d seconds', (seconds, text) => {
  expect(secondToDuration(seconds)).toBe(text);
});

// 8 × 24 − 1 = 191 hours are 7.96 days, truncated to 7.
test('getDayDiffFromNow counts only full days', () => {
  expect(getDayDiffFromNow(NOW - (8 * 24 - 1) * HOUR * 1000)).toBe(7);
});

test('birthdays are parsed as local dates, other formats are rejected', () => {
  expect(parseBirth('2017-01-31')).toEqual(new Date(2017, 0, 31));
  expect(parseDob('20170131')).toEqual(new Date(2017, 0, 31));
  expect(() => parseBirth('2017-1-31')).toThrow('only accept dob as format: 2017-01-01');
});

test('the weekday follows the app language', () => {
  expect(getWeekday(NOW)).toBe('周一');
  setLocale('zh-Hant-TW');
  expect(getWeekday(NOW)).toBe('週一');
});

/** The date formats that Hermes can parse. The test rejects all other formats, even if Node.js accepts them. */
const HERMES_FORMAT = /^\d{4}-\d\d-\d\d([ T]\d\d:\d\d(:\d\d(\.\d{1,3})?)?(Z|[+-]\d\d:?\d\d)?)?$/;

// Covers offsets with and without minutes, fractions cut to three digits, and texts without a
// zone, which count as local time. An invalid date gives null in `toJSON()`.
test.each([
  ['2026-12-28 10:00:00 +0800', '2026-12-28T02:00:00.000Z'],
  ['2026-12-28 10:00:00+08', '2026-12-28T02:00:00.000Z'],
  ['2026-12-28T10:00:00.250999+08:00', '2026-12-28T02:00:00.250Z'],
  ['2026-12-28 10:00:00 UTC', '2026-12-28T10:00:00.000Z'],
  ['2026-12-28T10:00:00Z', '2026-12-28T10:00:00.000Z'],
  ['2026-12-28 10:00:00', new Date(2026, 11, 28, 10).toISOString()],
  ['2026/12/28', new Date(2026, 11, 28).toISOString()],
  ['', null],
])('Hermes parses the server date "%s"', (text, expected) => {
  const NodeDate = globalThis.Date;
  const isInvalid = ([text, ...parts]: unknown[]) =>
    typeof text === 'string' && parts.length === 0 && !HERMES_FORMAT.test(text);
  // Turns a single string argument that Hermes can't parse into an invalid date. Numbers and
  // separate date parts pass through unchanged.
  globalThis.Date = new Proxy(NodeDate, {
    construct: (target, args) => Reflect.construct(target, isInvalid(args) ? [Number.NaN] : args),
  });
  const date = parseServerDate(text);
  // Restored before the assertion, so that Jest works with the normal `Date`.
  globalThis.Date = NodeDate;
  expect(date.toJSON()).toBe(expected);
});

test('the time zone is refreshed whenever the app becomes active', () => {
  const getHours = jest.spyOn(Date.prototype, 'getHours');
  const [listener] = jest.mocked(onAppStateChange).mock.lastCall ?? [];
  for (const state of ['background', 'active', 'inactive', 'active'] as const) listener?.(state);
  // Two of the four states are "active". Two distinct dates prove that the other states do nothing
  // and that no date is reused, which a cached result would defeat.
  expect(new Set(getHours.mock.contexts.map(Number)).size).toBe(2);
});
