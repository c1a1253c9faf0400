import sharp from 'sharp';
import { liveStream } from './liveStream.ts';
import { heading } from './images/sectionHeading.ts';
import { offer, serviceIcon } from './images/iconImages.ts';
import { isScene, picture } from './images/sceneImage.ts';
import { clip } from './images/video.ts';
import { monsoon } from './images/weatherWarning.ts';
import { type Reply, reply } from './service.ts';

/** Pictures that are no photographs, by their folder. */
const drawings: Readonly<Record<string, (name: string) => string | undefined>> = {
  heading,
  offer,
  service: serviceIcon,
};

const forever = { 'Cache-Control': 'public, max-age=31536000, immutable' };

/**
 * `/media/<scene>/<seed>.webp?v=w640r16_9` is a picture in one of the versions that the app asks for,
 * `/media/video/<video id>.mp4` plays for any id but those that begin with "broken", and so does the live
 * stream `/media/live/<video id>.m3u8`. Firefox plays no streams, and gets the film in its place.
 */
export async function media(
  path: string,
  version: string | undefined,
  { range, 'user-agent': browser = '' }: Readonly<Record<string, string>>,
): Promise<Reply> {
  if (path === 'weather/warnings/monsoons.png') return shown(monsoon);
  const [, folder = '', file = ''] = /^([a-z]+)\/([^/]+\.(?:webp|mp4|m3u8|m4s))$/.exec(path) ?? [];
  const name = file.replace(/\.\w+$/, '');
  if (name.startsWith('broken')) return reply(404, 'no such film');
  if (folder === 'live' && !browser.includes('Firefox/')) return liveStream(file);
  if (folder === 'live' || folder === 'video') return part(await clip(), range);
  const drawing = isScene(folder) ? picture(folder, name, version) : drawings[folder]?.(name);
  if (!drawing) return reply(404, 'no such picture');
  return shown(drawing);
}

const shown = async (drawing: string) =>
  reply(200, await painted(drawing), { ...forever, 'Content-Type': 'image/webp' });

const paintings = new Map<string, Promise<Buffer>>();

/**
 * Phones show photographs, not drawings that they would have to paint themselves. Packed any tighter, they take
 * twice as long to make.
 */
function painted(drawing: string): Promise<Buffer> {
  const painting =
    paintings.get(drawing) ?? sharp(Buffer.from(drawing)).webp({ effort: 0 }).toBuffer();
  paintings.set(drawing, painting);
  return painting;
}

/** Players on phones ask for a film in parts and refuse one that comes whole. */
function part(film: Buffer, range = ''): Reply {
  const headers = { ...forever, 'Content-Type': 'video/mp4', 'Accept-Ranges': 'bytes' };
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? [];
  if (!first && !last) return reply(200, film, headers);
  const start = first ? Number(first) : Math.max(0, film.length - Number(last));
  const end = first && last ? Math.min(Number(last), film.length - 1) : film.length - 1;
  if (start > end) return reply(416, undefined, { 'Content-Range': `bytes */${film.length}` });
  return reply(206, film.subarray(start, end + 1), {
    ...headers,
    'Content-Range': `bytes ${start}-${end}/${film.length}`,
  });
}
