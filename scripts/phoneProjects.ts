import { copyFile, mkdtemp, readdir, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Outcome, run } from './process.ts';

/** Writes the projects for both phones, without and with what a key brings, and throws them away. */
export async function writePhoneProjects(): Promise<Outcome> {
  const folder = await mkdtemp(join(tmpdir(), 'vornix-phones-'));
  const write = (BRANCH_KEY: string) =>
    run('expo', ['prebuild', folder, '--no-install'], { BRANCH_KEY });
  try {
    // The command writes beside what it finds, and to one of its files.
    for (const name of await readdir('.')) {
      if (name === 'package.json') await copyFile(name, join(folder, name));
      else if (!['android', 'ios'].includes(name)) await symlink(resolve(name), join(folder, name));
    }
    const plain = await write('');
    return plain.ok ? await write('key') : plain;
  } finally {
    await rm(folder, { recursive: true });
  }
}
