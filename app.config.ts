import type { ExpoConfig } from 'expo/config';
import { buildKeys } from './App/Backend/buildKeys.ts';

/** Settings come from the environment of the build; the app falls back to the sandbox for the rest. */
const settings = Object.fromEntries(
  Object.keys(buildKeys).flatMap((key) => {
    const value = process.env[key];
    return value === undefined ? [] : [[key, value]];
  }),
);

const config: ExpoConfig = {
  name: 'Vornix',
  slug: 'vornix',
  version: '1.0.0',
  scheme: process.env.URL_SCHEME ?? 'zabro',
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  ios: { bundleIdentifier: 'com.vornix.news', buildNumber: '1', supportsTablet: true },
  android: { package: 'com.vornix.news', versionCode: 1 },
  web: { bundler: 'metro', output: 'single', lang: 'zh-Hans' },
  extra: { settings },
};

export default config;
