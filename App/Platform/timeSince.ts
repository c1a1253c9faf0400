/** In milliseconds. The clock may have been set back since: then it was long ago, and does not lie ahead. */
export const timeSince = (time: number) => Math.abs(Date.now() - time);

/** Whole days of 24 hours. */
export const daysSince = (time: number) => Math.trunc(timeSince(time) / (24 * 60 * 60 * 1000));
