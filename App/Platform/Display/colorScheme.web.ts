import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './colorScheme';

export const getColorScheme = device.colorScheme.get;
export const onColorSchemeChange = device.colorScheme.listen;

({ getColorScheme, onColorSchemeChange }) satisfies typeof phone;
