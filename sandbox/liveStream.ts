import { loadSampleVideo } from './images/video.ts';
import { respond, type SandboxResponse } from './service.ts';

const SEGMENT_SECONDS = 3;
/** How often the playlist repeats the clip, for a stream of one hour. */
const REPETITIONS = 240;

/**
 * Serves the clip as an HLS stream: any `.m3u8` is the playlist, `init.mp4` and `0.m4s`, `1.m4s` … are its
 * segments.
 */
export async function getLiveStreamFile(name: string): Promise<SandboxResponse> {
  const [init, ...segments] = splitIntoSegments(await loadSampleVideo());
  if (name.endsWith('.m3u8')) {
    return respond(200, createPlaylist(segments.length), {
      'Content-Type': 'application/vnd.apple.mpegurl',
    });
  }
  const segment = name === 'init.mp4' ? init : segments[Number.parseInt(name, 10)];
  return segment
    ? respond(200, segment, { 'Content-Type': 'video/mp4' })
    : respond(404, 'no such segment');
}

/** The playlist is complete from the start: if it grew, browsers would fail to resume after a pause. */
function createPlaylist(segmentCount: number): string {
  const turn = [
    '#EXT-X-DISCONTINUITY',
    '#EXT-X-MAP:URI="init.mp4"',
    ...Array.from(
      { length: segmentCount },
      (_, segment) => `#EXTINF:${SEGMENT_SECONDS},\n${segment}.m4s`,
    ),
  ];
  const turns = Array.from({ length: REPETITIONS }, () => turn).flat();
  const head = ['#EXTM3U', '#EXT-X-VERSION:7', `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`];
  return [...head, ...turns, '#EXT-X-ENDLIST'].join('\n');
}

/** Returns the initialization segment and the media segments of the fragmented MP4, without its index (`sidx`). */
function splitIntoSegments(video: Buffer): Buffer[] {
  const parts: Buffer[] = [];
  let start = 0;
  for (let at = 0; at < video.length; ) {
    const end = at + video.readUInt32BE(at);
    const type = video.toString('latin1', at + 4, at + 8);
    if (type === 'sidx') parts.push(video.subarray(start, at));
    if (type === 'mdat') parts.push(video.subarray(start, end));
    if (type === 'sidx' || type === 'mdat') start = end;
    at = end;
  }
  return parts;
}
