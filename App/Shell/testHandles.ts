import type { AppStore } from '@/Store/createAppStore';

/** Does nothing on phones: only the browser build has test handles. */
export const exposeTestHandles = (_store: AppStore): void => {};
