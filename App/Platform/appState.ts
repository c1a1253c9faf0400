import { requireNativeModule } from 'expo';
import { AppState as SystemState } from 'react-native';

export type AppState = 'active' | 'background' | 'inactive';

/** True if another app is active or the phone is locked. */
export const isInBackground = () => SystemState.currentState === 'background';

/** Android only: true if any window of the app is visible. `isInBackground` ignores the window of a full-screen video. */
export const isAppVisible = (): boolean =>
  requireNativeModule<{ isAppVisible(): boolean }>('NativeHelpers').isAppVisible();

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = SystemState.addEventListener('change', (state) => {
    if (state === 'active' || state === 'background' || state === 'inactive') listener(state);
  });
  return () => subscription.remove();
}
