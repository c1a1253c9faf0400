import { pageOrigin } from '@/Platform/BrowserOnly/pageOrigin';
import { buildSettings } from '@/Platform/buildSettings';
import { defaultBuildConfig } from './defaultBuildConfig';

export type BuildConfigKey = keyof typeof defaultBuildConfig;

const sandbox = buildSettings.SANDBOX_URL ?? pageOrigin ?? defaultBuildConfig.SANDBOX_URL;

const { hostname } = new URL(sandbox);
/** The host of the sandbox. "localhost" replaces an IP address, because IP addresses can't have subdomains. */
export const sandboxHost = /[a-z]$/.test(hostname) ? hostname : 'localhost';

function getBuildSetting(key: BuildConfigKey): string {
  const value = buildSettings[key] ?? defaultBuildConfig[key].replace(/localhost$/, sandboxHost);
  // "//host" stands for a mocked backend with its own host name. Scheme and port are those of the other backends.
  if (value.startsWith('//')) return sandbox.replace(/\/\/[^:/]+/, value);
  if (value.startsWith('/')) return sandbox + value;
  return value;
}

/** The build settings, with defaults for missing ones. */
export const buildConfig = Object.fromEntries(
  (Object.keys(defaultBuildConfig) as BuildConfigKey[]).map((key) => [key, getBuildSetting(key)]),
) as Readonly<Record<BuildConfigKey, string>>;
