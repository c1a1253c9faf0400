import sharp from 'sharp';
import { renderOffer, renderServiceIcon } from './images/iconImages.ts';
import { isScene, renderScene } from './images/sceneImage.ts';
import { renderSectionHeading } from './images/sectionHeading.ts';
import { loadSampleVideo } from './images/video.ts';
import { monsoonWarning } from './images/weatherWarning.ts';
import { getLiveStreamFile } from './liveStream.ts';
import { respond, type SandboxResponse } from './service.ts';

/** Renderers of images with icons, by URL folder. */
const iconImages: Readonly<Record<string, (name: string) => string | undefined>> = {
  heading: renderSectionHeading,
  offer: renderOffer,
  service: renderServiceIcon,
};

const cacheForever = { 'Cache-Control': 'public, max-age=31536000, immutable' };

/**
 * Serves generated images and the sample video:
 *
 * - `/media/<scene>/<seed>.webp?v=w640r16_9`: an image, in the size and aspect ratio that the app requests
 * - `/media/video/<video id>.mp4`: the video. IDs that start with "broken" return 404.
 * - `/media/live/<video id>.m3u8`: the video as a live stream. Firefox can't play HLS and gets the MP4 file.
 */
export async function getMediaFile(
  path: string,
  version: string | undefined,
  { range, 'user-agent': browser = '' }: Readonly<Record<string, string>>,
): Promise<SandboxResponse> {
  if (path === 'weather/warnings/monsoons.png') return respondWithImage(monsoonWarning);
  const [, folder = '', file = ''] = /^([a-z]+)\/([^/]+\.(?:webp|mp4|m3u8|m4s))$/.exec(path) ?? [];
  const name = file.replace(/\.\w+$/, '');
  if (name.startsWith('broken')) return respond(404, 'no such video');
  if (folder === 'live' && !browser.includes('Firefox/')) return getLiveStreamFile(file);
  if (folder === 'live' || folder === 'video')
    return respondWithVideoRange(await loadSampleVideo(), range);
  const drawing = isScene(folder) ? renderScene(folder, name, version) : iconImages[folder]?.(name);
  if (!drawing) return respond(404, 'no such image');
  return respondWithImage(drawing);
}

const respondWithImage = async (svg: string) =>
  respond(200, await convertSvgToWebP(svg), { ...cacheForever, 'Content-Type': 'image/webp' });

const renderedImages = new Map<string, Promise<Buffer>>();

/** Converts an SVG image to WebP, as native image views don't render SVG. `effort: 0` halves the encoding time. */
function convertSvgToWebP(svg: string): Promise<Buffer> {
  const rendering =
    renderedImages.get(svg) ?? sharp(Buffer.from(svg)).webp({ effort: 0 }).toBuffer();
  renderedImages.set(svg, rendering);
  return rendering;
}

/** Returns the requested byte range of a video. Native players reject a response with the whole file. */
function respondWithVideoRange(videoFile: Buffer, range = ''): SandboxResponse {
  const headers = { ...cacheForever, 'Content-Type': 'video/mp4', 'Accept-Ranges': 'bytes' };
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? [];
  if (!first && !last) return respond(200, videoFile, headers);
  const start = first ? Number(first) : Math.max(0, videoFile.length - Number(last));
  const end = first && last ? Math.min(Number(last), videoFile.length - 1) : videoFile.length - 1;
  if (start > end)
    return respond(416, undefined, { 'Content-Range': `bytes */${videoFile.length}` });
  return respond(206, videoFile.subarray(start, end + 1), {
    ...headers,
    'Content-Range': `bytes ${start}-${end}/${videoFile.length}`,
  });
}
