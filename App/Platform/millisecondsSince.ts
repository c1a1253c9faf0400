/** Milliseconds since `time`. Also positive if the user has set the clock back, so that caches still expire. */
export const millisecondsSince = (time: number) => Math.abs(Date.now() - time);

/** The number of full days (24 hours) since `time`. */
export const daysSince = (time: number) =>
  Math.trunc(millisecondsSince(time) / (24 * 60 * 60 * 1000));
