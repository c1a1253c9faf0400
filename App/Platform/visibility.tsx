import { createContext, use, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { onAppStateChange } from './appState';

/** Provides the hook that `useIsScreenVisible` calls. Screens and overlays provide their own hook. */
export const VisibilityHookContext = createContext<() => boolean>(() => true);

/** Whether the user sees the screen that contains this component. Always true outside of screens. */
export const useIsScreenVisible = () => use(VisibilityHookContext)();

/** Calls `run` each time this component becomes visible in an active app, e.g. when the user returns to its screen. */
export function RunWhenVisible({ run }: { run: () => void }) {
  const isVisible = useIsScreenVisible();
  const appState = useSyncExternalStore(onAppStateChange, () => AppState.currentState);
  const shouldRun = isVisible && appState === 'active';
  const onShouldRun = useEffectEvent(run);
  useEffect(() => {
    if (shouldRun) onShouldRun();
  }, [shouldRun]);
  return null;
}
