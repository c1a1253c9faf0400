/** Renders all images, and deletes all other files in their folders. Chinese text needs the package fonts-noto-cjk. */
import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import sharp, { type Sharp } from 'sharp';
import { appDrawings, brand } from './brand.ts';
import type { Drawing } from './draw.ts';
import { icons } from './icons.ts';
import { illustrations } from './illustrations.ts';
import { promotions } from './promotions.ts';
import { tutorials } from './tutorials.ts';
import { widgetDrawings } from './widgets.ts';

const root = join(import.meta.dirname, '../..');
const folders = { app: join(root, 'App/Images'), widgets: join(root, 'kovaline/src/images') };

const encode: Record<string, (image: Sharp) => Sharp> = {
  png: (image) => image.png({ palette: true, effort: 10, compressionLevel: 9, dither: 0 }),
  jpg: (image) => image.jpeg({ quality: 80, mozjpeg: true }),
  gif: (image) => image.gif(),
};

/**
 * Maps the path of each image of this run to its size in bytes. The cleanup deletes files that are
 * missing here, so it must run after the last call of `render`.
 */
const written = new Map<string, number>();

async function render(
  table: Record<string, Drawing>,
  densities: readonly number[],
  folder = folders.app,
) {
  await mkdir(folder, { recursive: true });
  for (const [key, { width, height, markup }] of Object.entries(table)) {
    // `qrBg.gif` gives the name `qrBg` and the type `gif`; `icoHome` has no dot and becomes a PNG.
    const [name, type = 'png'] = key.split('.');
    for (const density of densities) {
      // Only the outer size grows with the density, while the view box stays the same. At density
      // 3, an icon of 25 units is drawn at 75 pixels from its shapes, not enlarged from a smaller
      // image.
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * density}" height="${height * density}" viewBox="0 0 ${width} ${height}">${markup}</svg>`;
      const image = await encode[type]?.(sharp(Buffer.from(svg))).toBuffer();
      if (!image) throw new Error(`${key}: unsupported image type`);

      const path = join(folder, `${name}${density > 1 ? `@${density}x` : ''}.${type}`);
      const old = await readFile(path).catch(() => undefined);
      // Leaves a file alone if its bytes are the same. A missing file gives `undefined` above and
      // is written.
      if (!old?.equals(image)) await writeFile(path, image);
      // Unchanged files are recorded as well, or the cleanup would remove them.
      written.set(path, image.length);
    }
  }
}

for (const table of [brand, icons, illustrations, tutorials, promotions])
  await render(table, [1, 2, 3]);
await render(appDrawings, [1], join(folders.app, 'app'));
await render(widgetDrawings, [1, 2, 3], folders.widgets);

// The search includes subfolders, so it also covers `app`, which `appDrawings` are written to.
for (const folder of Object.values(folders)) {
  for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
    const path = join(entry.parentPath, entry.name);
    if (entry.isFile() && !written.has(path)) {
      await rm(path);
      console.log(`Removed ${path}, which is not in the tables`);
    }
  }
}

const bytes = [...written.values()].reduce((sum, size) => sum + size, 0);
console.log(`${written.size} files, ${Math.round(bytes / 1024)} kB`);
