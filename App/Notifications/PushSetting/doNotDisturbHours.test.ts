/*
 * Checks the conversion of hours between local time and UTC, the hours that a period covers and
 * the tags sent for them. Each row of the table takes the whole path: local to UTC, back to local,
 * then to the tags that the browser device has received. Clock and time zone are mocked, so the
 * results don't depend on the machine.
 */
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import type { HourOfDay } from '@/Settings';
import {
  convertToUTC,
  getDoNotDisturbInitalValues,
  getTimePeriod,
  sendDoNotDisturbTag,
} from './doNotDisturbHours';

// Use a fixed date. The tests would fail on the day when daylight saving time starts, because that day has only 23
// hours.
beforeEach(() => void jest.useFakeTimers({ now: new Date(2026, 11, 23, 23, 30) }));
// Restores the clock and the `Date` methods, so that no test runs in the time zone of another.
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** Sets the local time to `hours` ahead of UTC, regardless of the machine's time zone. */
function mockTimeZone(hours: number) {
  // Adding 24 keeps the result from being negative: 8 hours ahead, the local hour 7 gives (7 - 8 +
  // 24) % 24 = 23.
  jest.spyOn(Date.prototype, 'getUTCHours').mockImplementation(function (this: Date) {
    return (this.getHours() - hours + 24) % 24;
  });
  // The inverse: the UTC hour 23 gives (23 + 8) % 24 = 7. Without the remainder, `setHours(31)`
  // would move the date to the next day.
  jest.spyOn(Date.prototype, 'setUTCHours').mockImplementation(function (this: Date, hour) {
    return this.setHours((hour + hours) % 24);
  });
}

const parseHour = (time: string): HourOfDay => {
  const [hours, timePeriod] = time.split(' ');
  return { hours: Number(hours), timePeriod: timePeriod === 'pm' ? 'pm' : 'am' };
};

// The columns are the offset, the local period, the same period in UTC and the muted UTC hours.
// The rows cover a shifted period, an end at noon, a period across midnight and two equal hours,
// which mute nothing.
test.each([
  [8, '10 pm', '7 am', '2 pm', '11 pm', [14, 15, 16, 17, 18, 19, 20, 21, 22]],
  [0, '9 am', '12 pm', '9 am', '12 pm', [9, 10, 11]],
  [0, '10 pm', '2 am', '10 pm', '2 am', [0, 1, 22, 23]],
  [0, '12 am', '12 am', '12 am', '12 am', []],
])(
  '%i hours ahead of UTC, the period from %s to %s is stored as %s to %s',
  (utcOffset, from, to, start, end, mutedHours) => {
    mockTimeZone(utcOffset);
    const stored = { from: convertToUTC(parseHour(from)), to: convertToUTC(parseHour(to)) };
    expect(stored).toEqual({ from: parseHour(start), to: parseHour(end) });
    expect(getDoNotDisturbInitalValues({ isEnabled: true, ...stored })).toEqual({
      from: parseHour(from),
      to: parseHour(to),
    });

    sendDoNotDisturbTag(getTimePeriod(stored.from, stored.to));
    const tags = Object.entries(browserDevice.getPushTags());
    // Hours outside the period are sent as 'false', not left out, so even an empty period has 24
    // tags.
    expect(tags).toHaveLength(24);
    expect(tags.filter(([, isMuted]) => isMuted === 'true').map(([name]) => name)).toEqual(
      mutedHours.map((hour) => `notification_doNotDisturb_Hr${hour}`),
    );
  },
);

test('without a stored period, the initial period is the current hour, also before midnight', () => {
  // At 23:30 the period starts at 23 and ends at (23 + 1) % 24 = 0, which is 12 am.
  const period = { isEnabled: false, from: null, to: null };
  expect(getDoNotDisturbInitalValues(period)).toEqual({
    from: parseHour('11 pm'),
    to: parseHour('12 am'),
  });
});
