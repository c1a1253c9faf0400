/** The fastest that the system's controls let a film play. */
const FASTEST = 2;
/** In seconds: less is no jump. */
const LEAST = 1;

type Seek = (fromTime: number, toTime: number) => void;

/**
 * Takes the time of a film again and again, and tells where the reader jumped. Controls report no
 * jumps; one who draws the finger along the film makes many, and they count as one.
 */
export function createSeekDetector(onSeek: Seek, now = Date.now) {
  let last: { time: number; at: number } | undefined;
  let from: number | undefined;
  return (time: number) => {
    const at = now();
    if (last) {
      const most = last.time + (FASTEST * (at - last.at)) / 1000 + LEAST;
      if (time > most || time < last.time - LEAST) from ??= last.time;
      else if (from !== undefined) {
        onSeek(from, last.time);
        from = undefined;
      }
    }
    last = { time, at };
  };
}
