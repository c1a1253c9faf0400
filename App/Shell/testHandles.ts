import type { AppStore } from '@/Store/createAppStore';

/** Does nothing on phones. In browsers, it lets end-to-end tests control the app. */
export const exposeAppForTests = (_store: AppStore): void => {};
