import { sendPushTags } from '@/Platform/Push/push';
import type { DoNotDisturbPeriod, HourOfDay } from '@/Settings';

/** A range of whole hours. The hour `to` isn't part of the range. */
export type HourRange = { from: HourOfDay; to: HourOfDay };

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);

const to24Hour = ({ hours, timePeriod }: HourOfDay) =>
  (hours % 12) + (timePeriod === 'pm' ? 12 : 0);

const toHourOfDay = (hour: number): HourOfDay => ({
  hours: hour % 12 || 12,
  timePeriod: hour < 12 ? 'am' : 'pm',
});

export function convertToUTC(local: HourOfDay): HourOfDay {
  const date = new Date();
  date.setHours(to24Hour(local));
  return toHourOfDay(date.getUTCHours());
}

function convertToLocal(utc: HourOfDay): HourOfDay {
  const date = new Date();
  date.setUTCHours(to24Hour(utc));
  return toHourOfDay(date.getHours());
}

/** Returns the hours of a period as numbers from 0 to 23. The period may include midnight. */
export function getTimePeriod(from: HourOfDay, to: HourOfDay): number[] {
  const [start, end] = [to24Hour(from), to24Hour(to)];
  return HOURS.filter((hour) =>
    start > end ? hour >= start || hour < end : hour >= start && hour < end,
  );
}

/** Returns the stored period in local time, or the current hour if none is stored. */
export function getDoNotDisturbInitalValues({ from, to }: DoNotDisturbPeriod): HourRange {
  if (from && to) return { from: convertToLocal(from), to: convertToLocal(to) };
  const now = new Date().getHours();
  return { from: toHourOfDay(now), to: toHourOfDay((now + 1) % 24) };
}

/**
 * Sends the muted hours to the push service, which then sends no notifications in these hours. From 0 to 23, in UTC.
 */
export const sendDoNotDisturbTag = (mutedHours: readonly number[]) =>
  sendPushTags(
    Object.fromEntries(
      HOURS.map((hour) => [
        `notification_doNotDisturb_Hr${hour}`,
        String(mutedHours.includes(hour)),
      ]),
    ),
  );
