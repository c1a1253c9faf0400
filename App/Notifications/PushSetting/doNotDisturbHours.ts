import { sendPushTags } from '@/Platform/Push/push';
import type { DoNotDisturbPeriod, HourOfDay } from '@/Settings';

/** A period of whole hours, from the first to the one at which it ends. */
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

/** The hours of a period, which may go over midnight, from 0 to 23. */
export function getTimePeriod(from: HourOfDay, to: HourOfDay): number[] {
  const [start, end] = [to24Hour(from), to24Hour(to)];
  return HOURS.filter((hour) =>
    start > end ? hour >= start || hour < end : hour >= start && hour < end,
  );
}

/** The stored period in the phone's own time; without one, the hour that has begun. */
export function getDoNotDisturbInitalValues({ from, to }: DoNotDisturbPeriod): HourRange {
  if (from && to) return { from: convertToLocal(from), to: convertToLocal(to) };
  const now = new Date().getHours();
  return { from: toHourOfDay(now), to: toHourOfDay((now + 1) % 24) };
}

/** Tells the push service which hours are quiet, in UTC. */
export const sendDoNotDisturbTag = (mutedHours: readonly number[]) =>
  sendPushTags(
    Object.fromEntries(
      HOURS.map((hour) => [
        `notification_doNotDisturb_Hr${hour}`,
        String(mutedHours.includes(hour)),
      ]),
    ),
  );
