import { buildSettings } from '@/Platform/buildSettings';
import { pageOrigin } from '@/Platform/pageOrigin';
import { buildKeys } from './buildKeys';

export type BuildKey = keyof typeof buildKeys;

const sandbox = buildSettings.SANDBOX_URL ?? pageOrigin ?? buildKeys.SANDBOX_URL;

const { hostname } = new URL(sandbox);
/**
 * What its web hosts end in. A phone that can't say "localhost" finds the sandbox under another name, but below
 * a bare number there are none.
 */
export const sandboxHost = /[a-z]$/.test(hostname) ? hostname : 'localhost';

function valueOf(key: BuildKey): string {
  const value = buildSettings[key] ?? buildKeys[key].replace(/localhost$/, sandboxHost);
  // Another host of the sandbox, on the same port.
  if (value.startsWith('//')) return sandbox.replace(/\/\/[^:/]+/, value);
  if (value.startsWith('/')) return sandbox + value;
  return value;
}

/** The settings of this build. */
export const buildConfig = Object.fromEntries(
  (Object.keys(buildKeys) as BuildKey[]).map((key) => [key, valueOf(key)]),
) as Readonly<Record<BuildKey, string>>;
