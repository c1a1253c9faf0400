import { buildSettings } from '@/Platform/buildSettings';
import { pageOrigin } from '@/Platform/pageOrigin';
import { buildKeys } from './buildKeys';

export type BuildKey = keyof typeof buildKeys;

const settingOf = (key: BuildKey) => buildSettings[key] ?? buildKeys[key];
const sandbox = buildSettings.SANDBOX_URL ?? pageOrigin ?? buildKeys.SANDBOX_URL;

/** The settings of this build. */
export const buildConfig = Object.fromEntries(
  (Object.keys(buildKeys) as BuildKey[]).map((key) => {
    const value = settingOf(key);
    return [key, value.startsWith('/api/') ? sandbox + value : value];
  }),
) as Readonly<Record<BuildKey, string>>;
