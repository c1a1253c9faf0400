/*
 * Reports the network state kept in `device`, first the current one, then its changes.
 */
import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './network';

export const onNetworkChange: typeof phone.onNetworkChange = (listener) => {
  listener(device.network.get());
  device.network.listen(listener);
};

({ onNetworkChange }) satisfies typeof phone;
