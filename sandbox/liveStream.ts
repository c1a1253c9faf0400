import { loadClip } from './images/video.ts';
import { respond, type SandboxResponse } from './service.ts';

/** In seconds. */
const SEGMENT_SECONDS = 3;
/** An hour. A list that moves on with time would be truer, but browsers fail at it after a pause. */
const REPETITIONS = 240;

/** The clip as a stream. Any `.m3u8` is its list, which names `init.mp4` and the pieces, `0.m4s` and on. */
export async function getLiveStreamFile(name: string): Promise<SandboxResponse> {
  const [init, ...pieces] = splitIntoSegments(await loadClip());
  if (name.endsWith('.m3u8')) {
    return respond(200, createPlaylist(pieces.length), {
      'Content-Type': 'application/vnd.apple.mpegurl',
    });
  }
  const piece = name === 'init.mp4' ? init : pieces[Number.parseInt(name, 10)];
  return piece
    ? respond(200, piece, { 'Content-Type': 'video/mp4' })
    : respond(404, 'no such piece');
}

function createPlaylist(count: number): string {
  const turn = [
    '#EXT-X-DISCONTINUITY',
    '#EXT-X-MAP:URI="init.mp4"',
    ...Array.from({ length: count }, (_, piece) => `#EXTINF:${SEGMENT_SECONDS},\n${piece}.m4s`),
  ];
  const turns = Array.from({ length: REPETITIONS }, () => turn).flat();
  const head = ['#EXTM3U', '#EXT-X-VERSION:7', `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`];
  return [...head, ...turns, '#EXT-X-ENDLIST'].join('\n');
}

/** What the clip begins with, and its pieces; a table of these stands between. */
function splitIntoSegments(film: Buffer): Buffer[] {
  const parts: Buffer[] = [];
  let start = 0;
  for (let at = 0; at < film.length; ) {
    const end = at + film.readUInt32BE(at);
    const type = film.toString('latin1', at + 4, at + 8);
    if (type === 'sidx') parts.push(film.subarray(start, at));
    if (type === 'mdat') parts.push(film.subarray(start, end));
    if (type === 'sidx' || type === 'mdat') start = end;
    at = end;
  }
  return parts;
}
