import { copyFile, mkdtemp, readdir, readFile, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig.ts';
import { type Outcome, run } from './process.ts';

/** By this script Gradle and Xcode write the settings into the app. */
const appConfigScript = resolve('node_modules/expo-constants/scripts/getAppConfig.js');

const releaseSettings = {
  ...Object.fromEntries(Object.keys(defaultBuildConfig).map((key) => [key, 'a.value'])),
  APP_ENV: 'production',
  GOOGLE_IOS_CLIENT_ID: 'a.apps.googleusercontent.com',
};

/** Writes the projects for both phones, without settings and for readers, and throws them away. */
export async function checkPhoneProjects(): Promise<Outcome> {
  const folder = await mkdtemp(join(tmpdir(), 'vornix-phones-'));
  const write = (settings = {}) => run('expo', ['prebuild', folder, '--no-install'], settings);
  try {
    // The command writes beside what it finds, and to one of its files.
    for (const name of await readdir('.')) {
      if (name === 'package.json') await copyFile(name, join(folder, name));
      else if (!['android', 'ios'].includes(name)) await symlink(resolve(name), join(folder, name));
    }
    const plain = await write();
    if (!plain.ok) return plain;
    // A release that nobody set up would show the sandbox to readers.
    const asRelease = [folder, folder, 'android', 'false', 'production'];
    const release = await run('node', [appConfigScript, ...asRelease]);
    if (release.ok || !release.output.includes('APP_ENV')) {
      return { ...release, ok: false, output: `It has to ask for APP_ENV. ${release.output}` };
    }
    // Else the app would find out at the first sign-out.
    for (const platform of ['android', 'apple']) {
      const linked = await run('expo-modules-autolinking', ['resolve', '--platform', platform]);
      if (!linked.output.includes('TracesModule')) return { ...linked, ok: false };
    }
    const ofReaders = await write(releaseSettings);
    return ofReaders.ok ? { ...ofReaders, ...(await checkPermissionTexts(folder)) } : ofReaders;
  } finally {
    await rm(folder, { recursive: true });
  }
}

/** A library may bring a question of its own, which would come in English. */
async function checkPermissionTexts(folder: string): Promise<Pick<Outcome, 'ok' | 'output'>> {
  const read = (file: string) => readFile(join(folder, 'ios/Vornix', file), 'utf8');
  const namesIn = (text: string): string[] => text.match(/NS\w+UsageDescription/g) ?? [];
  const asked = namesIn(await read('Info.plist'));
  for (const script of ['zh-Hans', 'zh-Hant']) {
    const known = namesIn(await read(`Supporting/${script}.lproj/InfoPlist.strings`));
    const missing = asked.filter((name) => !known.includes(name));
    if (missing.length) {
      return { ok: false, output: `phones/questions.ts lacks ${missing.join(', ')}` };
    }
  }
  return { ok: true, output: '' };
}
