import { run } from './process.ts';

/** Builds one platform into `dist/PLATFORM`, as it would be published. */
export const build = (platform: 'web' | 'android' | 'ios') =>
  run('expo', ['export', '-p', platform, '--output-dir', `dist/${platform}`]);
