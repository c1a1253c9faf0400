import { clip } from './pictures/video.ts';
import { type Reply, reply } from './service.ts';

/** In seconds. */
const PIECE = 3;
/** So many pieces a player finds when it asks. */
const WINDOW = 5;

/**
 * The clip as a stream that never ends. Any `.m3u8` is its list, which names `init.mp4` and the pieces,
 * `0.m4s` and on.
 */
export async function liveStream(name: string): Promise<Reply> {
  const [init, ...pieces] = cut(await clip());
  if (name.endsWith('.m3u8')) {
    const list = playlist(Math.floor(Date.now() / 1000 / PIECE) - WINDOW, pieces.length);
    return reply(200, list, { 'Content-Type': 'application/vnd.apple.mpegurl' });
  }
  const piece = name === 'init.mp4' ? init : pieces[Number.parseInt(name, 10)];
  return piece ? reply(200, piece, { 'Content-Type': 'video/mp4' }) : reply(404, 'no such piece');
}

function playlist(first: number, count: number): string {
  const lines = Array.from({ length: WINDOW }, (_, at) => {
    const piece = (first + at) % count;
    const isStart = piece === 0;
    return [
      isStart && '#EXT-X-DISCONTINUITY',
      (isStart || at === 0) && '#EXT-X-MAP:URI="init.mp4"',
      `#EXTINF:${PIECE},`,
      `${piece}.m4s`,
    ];
  });
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${PIECE}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${Math.floor((first - 1) / count)}`,
    ...lines.flat().filter(Boolean),
  ].join('\n');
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
