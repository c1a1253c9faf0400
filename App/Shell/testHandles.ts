import type { AppStore } from '@/Store/createAppStore';

/** Lets end-to-end tests control the app in browsers. Does nothing on phones. */
export const exposeAppForTests = (_store: AppStore): void => {};
