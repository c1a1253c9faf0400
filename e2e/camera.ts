import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import encodeQR from 'qr';

const WIDTH = 1280;
const HEIGHT = 720;

/**
 * The browser's camera, with a film of one picture. Scanners see what it shows when they open:
 *
 *   const camera = filmedCamera();
 *   const { open } = journey(...camera.browser);
 *   camera.show('AB/12 x');
 */
export function filmedCamera() {
  const folder = mkdtempSync(join(tmpdir(), 'camera-'));
  process.once('exit', () => rmSync(folder, { recursive: true }));
  const file = join(folder, 'film.y4m');
  /** Several texts are codes side by side; none is an empty table. */
  const show = (...texts: string[]) => writeFileSync(file, film(texts));
  show();
  return {
    show,
    /** How the browser is told of it. */
    browser: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${file}`,
    ],
  };
}

function film(texts: string[]): Buffer {
  const light = Buffer.alloc(WIDTH * HEIGHT, 160);
  for (const [at, text] of texts.entries()) draw(light, text, at, WIDTH / texts.length);
  const colours = Buffer.alloc(light.length / 2, 128);
  const head = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F30:1 Ip A1:1 C420jpeg\nFRAME\n`;
  return Buffer.concat([Buffer.from(head), light, colours]);
}

/** In the middle of its share of the picture. */
function draw(light: Buffer, text: string, at: number, share: number) {
  const dots = encodeQR(text, 'raw', { border: 4 });
  const size = Math.floor(Math.min(share, HEIGHT) / dots.length);
  const left = Math.floor(at * share + (share - size * dots.length) / 2);
  const top = Math.floor((HEIGHT - size * dots.length) / 2);
  for (const [row, line] of dots.entries()) {
    for (const [column, isDark] of line.entries()) {
      for (let y = top + row * size; y < top + (row + 1) * size; y++) {
        const start = y * WIDTH + left + column * size;
        light.fill(isDark ? 20 : 235, start, start + size);
      }
    }
  }
}
