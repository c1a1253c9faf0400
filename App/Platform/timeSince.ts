/** In milliseconds. The clock may have been set back since: then it was long ago, and does not lie ahead. */
export const timeSince = (time: number) => Math.abs(Date.now() - time);
