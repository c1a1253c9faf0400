import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import encodeQR from 'qr';

const WIDTH = 1280;
const HEIGHT = 720;

/**
 * Simulates the browser's camera. It shows a QR code with the given text:
 *
 *   const camera = createFakeCamera();
 *   const { open } = setUpBrowserTests(...camera.browser);
 *   camera.show('AB/12 x');
 *
 * `show` also changes the picture while a scanner is open.
 */
export function createFakeCamera() {
  const folder = mkdtempSync(join(tmpdir(), 'camera-'));
  process.once('exit', () => rmSync(folder, { recursive: true }));
  const file = join(folder, 'camera.y4m');
  writeFileSync(file, createQrCodeVideo([]));
  return {
    /** Shows a QR code for each text, side by side. Without texts the picture is empty. */
    show: (...texts: string[]) => {
      // Chromium reads the file all the time, so overwrite it without truncating it. All videos have the same size.
      writeFileSync(file, createQrCodeVideo(texts), { flag: 'r+' });
    },
    /** Command line arguments for the browser. */
    browser: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${file}`,
    ],
  };
}

/** Creates a video in Y4M format with a single frame, which the browser repeats. */
function createQrCodeVideo(texts: string[]): Buffer {
  const luma = Buffer.alloc(WIDTH * HEIGHT, 160);
  for (const [index, text] of texts.entries()) drawQrCode(luma, text, index, WIDTH / texts.length);
  const chroma = Buffer.alloc(luma.length / 2, 128);
  const header = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F30:1 Ip A1:1 C420jpeg\nFRAME\n`;
  return Buffer.concat([Buffer.from(header), luma, chroma]);
}

/** Draws a QR code in the center of its column. */
function drawQrCode(luma: Buffer, text: string, column: number, columnWidth: number) {
  const modules = encodeQR(text, 'raw', { border: 4 });
  const size = Math.floor(Math.min(columnWidth, HEIGHT) / modules.length);
  const left = Math.floor(column * columnWidth + (columnWidth - size * modules.length) / 2);
  const top = Math.floor((HEIGHT - size * modules.length) / 2);
  for (const [row, line] of modules.entries()) {
    for (const [index, isDark] of line.entries()) {
      for (let y = top + row * size; y < top + (row + 1) * size; y++) {
        const start = y * WIDTH + left + index * size;
        luma.fill(isDark ? 20 : 235, start, start + size);
      }
    }
  }
}
