/*
 * Answers from the browser device's state what the phone's module asks the system.
 */
import type * as phone from './appState';
import { device } from './BrowserOnly/browserDevice.web';

export const isInBackground = () => device.appState.get() === 'background';

/**
 * Any state but "background" counts as visible.
 */
export const isAppVisible = () => !isInBackground();

export const onAppStateChange = device.appState.listen;

({ isAppVisible, isInBackground, onAppStateChange }) satisfies typeof phone;
