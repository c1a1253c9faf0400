/*
 * Takes periods from local time to UTC and back, then on to the push tags, with a named time zone
 * for each row. A last test covers the period that is offered when none is stored.
 */
import { browserDevice } from '@/Platform/browserDevice.web';
import type { HourOfDay } from '@/Settings';
import {
  convertToUTC,
  getDoNotDisturbInitalValues,
  getTimePeriod,
  sendDoNotDisturbTag,
} from './quietHours';

const zone = process.env.TZ;
afterAll(() => {
  process.env.TZ = zone;
});

/**
 * Anything but 'pm' after the blank is read as 'am'.
 */
const read = (time: string): HourOfDay => {
  const [hours, timePeriod] = time.split(' ');
  return { hours: Number(hours), timePeriod: timePeriod === 'pm' ? 'pm' : 'am' };
};

// Shanghai is 8 hours ahead of UTC, so 10 pm there is 2 pm, and 7 am is 11 pm of the day before.
// The same hour twice is an empty period, not a whole day.
test.each([
  ['Asia/Shanghai', '10 pm', '7 am', '2 pm', '11 pm', [14, 15, 16, 17, 18, 19, 20, 21, 22]],
  ['UTC', '9 am', '12 pm', '9 am', '12 pm', [9, 10, 11]],
  ['UTC', '10 pm', '2 am', '10 pm', '2 am', [0, 1, 22, 23]],
  ['UTC', '12 am', '12 am', '12 am', '12 am', []],
])('in %s from %s to %s is from %s to %s in UTC', (timeZone, from, to, start, end, quiet) => {
  process.env.TZ = timeZone;
  const stored = { from: convertToUTC(read(from)), to: convertToUTC(read(to)) };
  expect(stored).toEqual({ from: read(start), to: read(end) });
  expect(getDoNotDisturbInitalValues({ isEnabled: true, ...stored })).toEqual({
    from: read(from),
    to: read(to),
  });

  // Takes the UTC hours, not the local ones: 2 pm to 11 pm gives 14 to 22, without 23.
  sendDoNotDisturbTag(getTimePeriod(stored.from, stored.to));
  const tags = Object.entries(browserDevice.getPushTags());
  expect(tags).toHaveLength(24);
  expect(tags.filter(([, isQuiet]) => isQuiet === 'true').map(([name]) => name)).toEqual(
    quiet.map((hour) => `notification_doNotDisturb_Hr${hour}`),
  );
});

test('without a stored period it is the hour that has begun, also the last of the day', () => {
  process.env.TZ = 'UTC';
  // The current hour is read in local time, so the zone has to be UTC for this moment to count as
  // hour 23.
  jest.useFakeTimers({ now: new Date('2026-12-23T23:30:00Z') });
  const none = { isEnabled: false, from: null, to: null };
  expect(getDoNotDisturbInitalValues(none)).toEqual({ from: read('11 pm'), to: read('12 am') });
  jest.useRealTimers();
});
