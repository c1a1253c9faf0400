import type * as phone from './appState';
import { device } from './browserDevice.web';

export const isAtRest = () => device.appState.get() === 'background';

export const onAppStateChange = device.appState.listen;

({ isAtRest, onAppStateChange }) satisfies typeof phone;
