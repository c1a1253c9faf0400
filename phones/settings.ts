import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig.ts';

type Key = keyof typeof defaultBuildConfig;
type Environment = Readonly<Record<string, string | undefined>>;

const docsHint = 'See docs/build-settings.md.';

/** What a build for readers can do without. It stops when anything else is missing. */
export const optionalSettings: readonly Key[] = [
  'AUTH_API_SECRET_KEY',
  'URL_SCHEME_PROTOCOL_STARTS_WITH',
  'SANDBOX_URL',
  'SITE_API_STAGING_BASE_URL',
  'DEEPLINK_DEMO_BASE_URL',
  'WEBVIEW_DEMO_BASE_URL',
  'CONTENT_BASE_URL',
  'ONESIGNAL_APP_ID',
  'BRANCH_KEY',
  'GOOGLE_MAPS_KEY',
];

/** A setting's name outside the app. Shells have an `ENV` of their own, so Expo takes none from a file. */
export const getEnvironmentName = (key: string): string => (key === 'ENV' ? 'APP_ENV' : key);

/** What the environment of a build sets; the app falls back to the sandbox for the rest. */
export function readSettings(environment: Environment): Partial<Record<Key, string>> {
  const keys = Object.keys(defaultBuildConfig) as Key[];
  const settings: Partial<Record<Key, string>> = Object.fromEntries(
    keys.flatMap((key) => {
      const value = environment[getEnvironmentName(key)];
      return value ? [[key, value]] : [];
    }),
  );
  const { ENV } = settings;
  if (ENV ? !/^(staging|production)$/.test(ENV) : isRelease(environment)) {
    throw new Error(`APP_ENV has to be "staging" or "production". ${docsHint}`);
  }
  const missing = keys.filter((key) => !settings[key] && !optionalSettings.includes(key));
  if (ENV === 'production' && missing.length) {
    throw new Error(`Settings for production are missing. ${docsHint}\n${missing.join('=\n')}=`);
  }
  return settings;
}

/** Gradle and Xcode have this script write the settings into the app. */
const isRelease = ({ NODE_ENV }: Environment) =>
  NODE_ENV === 'production' && /getAppConfig\.js$/.test(process.argv[1] ?? '');
