import { pageOrigin } from '@/Platform/BrowserOnly/pageOrigin';
import { buildSettings } from '@/Platform/buildSettings';
import { defaultBuildConfig } from './defaultBuildConfig';

export type BuildConfigKey = keyof typeof defaultBuildConfig;

const sandbox = buildSettings.SANDBOX_URL ?? pageOrigin ?? defaultBuildConfig.SANDBOX_URL;

const { hostname } = new URL(sandbox);
/**
 * What its web hosts end in. A phone that can't say "localhost" finds the sandbox under another name, but below
 * a bare number there are none.
 */
export const sandboxHost = /[a-z]$/.test(hostname) ? hostname : 'localhost';

function valueOf(key: BuildConfigKey): string {
  const value = buildSettings[key] ?? defaultBuildConfig[key].replace(/localhost$/, sandboxHost);
  // Another host of the sandbox, on the same port.
  if (value.startsWith('//')) return sandbox.replace(/\/\/[^:/]+/, value);
  if (value.startsWith('/')) return sandbox + value;
  return value;
}

/** The settings of this build. */
export const buildConfig = Object.fromEntries(
  (Object.keys(defaultBuildConfig) as BuildConfigKey[]).map((key) => [key, valueOf(key)]),
) as Readonly<Record<BuildConfigKey, string>>;
