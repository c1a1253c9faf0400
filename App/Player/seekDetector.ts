/** The highest playback rate that the user can choose in the system's video controls. */
const MAX_PLAYBACK_RATE = 2;
/** In seconds. Smaller jumps are not seeks. */
const MIN_JUMP = 1;

type Seek = (fromTime: number, toTime: number) => void;

/**
 * Calls `onSeek` when the user seeks, as the system's video controls don't report seeks.
 * Pass the video's current time to the returned function regularly.
 */
export function createSeekDetector(onSeek: Seek, now = Date.now) {
  let last: { time: number; at: number } | undefined;
  let from: number | undefined;
  return (time: number) => {
    const at = now();
    if (last) {
      const latest = last.time + (MAX_PLAYBACK_RATE * (at - last.at)) / 1000 + MIN_JUMP;
      // Dragging the slider causes several jumps, but counts as one seek.
      if (time > latest || time < last.time - MIN_JUMP) from ??= last.time;
      else if (from !== undefined) {
        onSeek(from, last.time);
        from = undefined;
      }
    }
    last = { time, at };
  };
}
