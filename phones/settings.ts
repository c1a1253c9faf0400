import { defaultBuildConfig } from '../App/Backend/defaultBuildConfig.ts';

type Key = keyof typeof defaultBuildConfig;
type Environment = Readonly<Record<string, string | undefined>>;

const docsHint = 'See docs/build-settings.md.';

/** Settings that a production build doesn't need. If any other setting is missing, the build fails. */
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

/** `ENV` is read from `APP_ENV`, because shells may define `ENV`, and Expo would then ignore the value in `.env`. */
export const getEnvironmentVariableName = (key: string): string =>
  key === 'ENV' ? 'APP_ENV' : key;

/** Reads the build settings from environment variables. For missing settings, the app uses the sandbox's values. */
export function readSettings(environment: Environment): Partial<Record<Key, string>> {
  const keys = Object.keys(defaultBuildConfig) as Key[];
  const settings: Partial<Record<Key, string>> = Object.fromEntries(
    keys.flatMap((key) => {
      const value = environment[getEnvironmentVariableName(key)];
      return value ? [[key, value]] : [];
    }),
  );
  const { ENV } = settings;
  if (ENV ? !/^(staging|production)$/.test(ENV) : isReleaseBuild(environment)) {
    throw new Error(`APP_ENV has to be "staging" or "production". ${docsHint}`);
  }
  const missing = keys.filter((key) => !settings[key] && !optionalSettings.includes(key));
  if (ENV === 'production' && missing.length) {
    throw new Error(`Settings for production are missing. ${docsHint}\n${missing.join('=\n')}=`);
  }
  return settings;
}

/** Whether Gradle or Xcode is building a release. Both tools run `getAppConfig.js` during a build. */
const isReleaseBuild = ({ NODE_ENV }: Environment) =>
  NODE_ENV === 'production' && /getAppConfig\.js$/.test(process.argv[1] ?? '');
