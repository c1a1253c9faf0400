import Constants from 'expo-constants';

/** The environment variables that `app.config.ts` includes in the build. */
export const buildSettings: Readonly<Record<string, string | undefined>> =
  Constants.expoConfig?.extra?.settings ?? {};
