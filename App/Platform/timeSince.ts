/**
 * In milliseconds. If the clock was set back, `time` is in the future: count it as
 * past, so that caches still expire.
 */
export const timeSince = (time: number) => Math.abs(Date.now() - time);

/** Full days of 24 hours. */
export const daysSince = (time: number) => Math.trunc(timeSince(time) / (24 * 60 * 60 * 1000));
