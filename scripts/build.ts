import { readFileSync } from 'node:fs';
import { type Outcome, run } from './process.ts';

const bundle = (...args: string[]) => run('expo', ['export', ...args]);

/** The app for the browser, in `dist/web`, as it would be published. */
export const buildWeb = () => bundle('-p', 'web', '--output-dir', 'dist/web');

const systems: Partial<Record<NodeJS.Platform, string>> = { darwin: 'osx', win32: 'win64' };
const compiler = `node_modules/hermes-compiler/hermesc/${systems[process.platform] ?? 'linux64'}-bin/hermesc`;

/** The code of both phones, read by their own compiler, which need not make it small or fast here. */
export async function checkPhoneBundles(): Promise<Outcome> {
  const folder = 'dist/phones';
  const quick = ['--no-minify', '--no-bytecode'];
  const built = await bundle('-p', 'android', '-p', 'ios', ...quick, '--output-dir', folder);
  if (!built.ok) return built;
  const { android, ios } = JSON.parse(readFileSync(`${folder}/metadata.json`, 'utf8')).fileMetadata;
  const read = await Promise.all(
    [android, ios].map(({ bundle }) => {
      const file = `${folder}/${bundle}`;
      return run(compiler, ['-O0', '-w', '-emit-binary', '-out', `${file}.hbc`, file]);
    }),
  );
  return read.find(({ ok }) => !ok) ?? built;
}
