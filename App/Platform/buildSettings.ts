import Constants from 'expo-constants';

/** What `app.config.ts` took from the environment of the build. */
export const buildSettings: Readonly<Record<string, string | undefined>> =
  Constants.expoConfig?.extra?.settings ?? {};
