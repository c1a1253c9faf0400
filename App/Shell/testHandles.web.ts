/*
 * Puts the store's `dispatch` and `getState` on `window.app` together with the browser device, so
 * scripts on the page can reach them.
 */
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import type { AppStore } from '@/Store/createAppStore';
import type * as phone from './testHandles';

export function exposeAppForTests({ dispatch, getState }: AppStore) {
  globalThis.window.app = { dispatch, getState, device: browserDevice };
}

declare global {
  interface Window {
    /** Lets developers and end-to-end tests control the app. */
    app: Pick<AppStore, 'dispatch' | 'getState'> & { device: typeof browserDevice };
  }
}

// Type checking fails here if the export no longer fits its counterpart in `testHandles`.
({ exposeAppForTests }) satisfies typeof phone;
