import { copyFile, mkdtemp, readdir, readFile, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig.ts';
import { type Outcome, runProgram } from './process.ts';

/** Gradle and Xcode run this script during a build. It writes the config from `app.config.ts` into the app. */
const appConfigScript = resolve('node_modules/expo-constants/scripts/getAppConfig.js');

const releaseSettings = {
  ...Object.fromEntries(Object.keys(defaultBuildConfig).map((key) => [key, 'a.value'])),
  APP_ENV: 'production',
  GOOGLE_IOS_CLIENT_ID: 'a.apps.googleusercontent.com',
};

/** Creates the native projects in a temporary folder, once without settings and once with release settings. */
export async function generateAndCheckNativeProjects(): Promise<Outcome> {
  const folder = await mkdtemp(join(tmpdir(), 'vornix-phones-'));
  const createProjects = (settings = {}) =>
    runProgram('expo', ['prebuild', folder, '--no-install'], settings);
  try {
    // `expo prebuild` creates folders next to `package.json` and changes that file.
    for (const name of await readdir('.')) {
      if (name === 'package.json') await copyFile(name, join(folder, name));
      else if (!['android', 'ios'].includes(name)) await symlink(resolve(name), join(folder, name));
    }
    const withoutSettings = await createProjects();
    if (!withoutSettings.ok) return withoutSettings;
    // A release without settings would use the sandbox, so the build has to fail.
    const releaseArguments = [folder, folder, 'android', 'false', 'production'];
    const release = await runProgram('node', [appConfigScript, ...releaseArguments]);
    if (release.ok || !release.output.includes('APP_ENV')) {
      return {
        ...release,
        ok: false,
        output: `A release without APP_ENV has to fail with an error that names it. ${release.output}`,
      };
    }
    // Check that `NativeHelpersModule` is linked. Without this native module, signing out would fail.
    for (const platform of ['android', 'apple']) {
      const linked = await runProgram('expo-modules-autolinking', [
        'resolve',
        '--platform',
        platform,
      ]);
      if (!linked.output.includes('NativeHelpersModule')) return { ...linked, ok: false };
    }
    const withSettings = await createProjects(releaseSettings);
    return withSettings.ok
      ? { ...withSettings, ...(await checkPermissionTexts(folder)) }
      : withSettings;
  } finally {
    await rm(folder, { recursive: true });
  }
}

/** Checks that all permission texts are translated. Libraries may add English ones. */
async function checkPermissionTexts(folder: string): Promise<Pick<Outcome, 'ok' | 'output'>> {
  const read = (file: string) => readFile(join(folder, 'ios/Vornix', file), 'utf8');
  const getPermissionNames = (text: string): string[] => text.match(/NS\w+UsageDescription/g) ?? [];
  const requested = getPermissionNames(await read('Info.plist'));
  for (const script of ['zh-Hans', 'zh-Hant']) {
    const translated = getPermissionNames(
      await read(`Supporting/${script}.lproj/InfoPlist.strings`),
    );
    const missing = requested.filter((name) => !translated.includes(name));
    if (missing.length) {
      return { ok: false, output: `phones/permissionTexts.ts lacks ${missing.join(', ')}` };
    }
  }
  return { ok: true, output: '' };
}
