import { clip } from './images/video.ts';
import { type Reply, reply } from './service.ts';

/** In seconds. */
const PIECE = 3;
/** An hour. A list that moves on with time would be truer, but browsers fail at it after a pause. */
const TURNS = 240;

/** The clip as a stream. Any `.m3u8` is its list, which names `init.mp4` and the pieces, `0.m4s` and on. */
export async function liveStream(name: string): Promise<Reply> {
  const [init, ...pieces] = cut(await clip());
  if (name.endsWith('.m3u8')) {
    return reply(200, playlist(pieces.length), { 'Content-Type': 'application/vnd.apple.mpegurl' });
  }
  const piece = name === 'init.mp4' ? init : pieces[Number.parseInt(name, 10)];
  return piece ? reply(200, piece, { 'Content-Type': 'video/mp4' }) : reply(404, 'no such piece');
}

function playlist(count: number): string {
  const turn = [
    '#EXT-X-DISCONTINUITY',
    '#EXT-X-MAP:URI="init.mp4"',
    ...Array.from({ length: count }, (_, piece) => `#EXTINF:${PIECE},\n${piece}.m4s`),
  ];
  const turns = Array.from({ length: TURNS }, () => turn).flat();
  const head = ['#EXTM3U', '#EXT-X-VERSION:7', `#EXT-X-TARGETDURATION:${PIECE}`];
  return [...head, ...turns, '#EXT-X-ENDLIST'].join('\n');
}

/** What the clip begins with, and its pieces; a table of these stands between. */
function cut(film: Buffer): Buffer[] {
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
