/*
 * Renders the component again when an app state change alters `isInBackground()`.
 */
import { useSyncExternalStore } from 'react';
import { isInBackground, onAppStateChange } from './appState';

export const useIsInBackground = () => useSyncExternalStore(onAppStateChange, isInBackground);
