import { AppState as SystemState } from 'react-native';

export type AppState = 'active' | 'background' | 'inactive';

/** True if another app is active or the phone is locked. */
export const isInBackground = () => SystemState.currentState === 'background';

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = SystemState.addEventListener('change', (state) => {
    if (state === 'active' || state === 'background' || state === 'inactive') listener(state);
  });
  return () => subscription.remove();
}
