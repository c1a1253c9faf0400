import type { AppStore } from '@/Store/createAppStore';

/** Only the browser build has test handles. */
export const exposeTestHandles = (_store: AppStore): void => {};
