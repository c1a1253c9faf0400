/*
 * Renders the component again when an app state change alters `isAtRest()`.
 */
import { useSyncExternalStore } from 'react';
import { isAtRest, onAppStateChange } from './appState';

export const useIsAtRest = () => useSyncExternalStore(onAppStateChange, isAtRest);
