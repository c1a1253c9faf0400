import type * as phone from './appState';
import { device } from './browserDevice.web';

export const onAppStateChange = device.appState.listen;

({ onAppStateChange }) satisfies typeof phone;
