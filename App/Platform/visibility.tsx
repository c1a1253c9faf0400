import { createContext, use, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { onAppStateChange } from './appState';

/** A hook that tells whether the reader sees the place that it is used in. The screens know that. */
export const VisibilityHookContext = createContext<() => boolean>(() => true);

/** Whether the reader sees the place that it is used in; above the screens he always does. */
export const useIsVisible = () => use(VisibilityHookContext)();

/** Stands in a place, and does something once the reader is in the app and sees it. */
export function WhenVisible({ run }: { run: () => void }) {
  const isSeen = useIsVisible();
  const appState = useSyncExternalStore(onAppStateChange, () => AppState.currentState);
  const isDue = isSeen && appState === 'active';
  const onDue = useEffectEvent(run);
  useEffect(() => {
    if (isDue) onDue();
  }, [isDue]);
  return null;
}
