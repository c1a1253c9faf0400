import type { AppStore } from '@/Store/createAppStore';

/** Journeys steer the browser build; phones offer nothing of the kind. */
export const exposeTestHandles = (_store: AppStore): void => {};
