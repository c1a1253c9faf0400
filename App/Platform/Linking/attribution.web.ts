import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './attribution';
import { parseAttributionLink } from './attributionLink';

export const setAttributionDeviceId = () => {};

/** Only supports long Branch links, which contain their data as query parameters. */
export function resolveAttributionLink(url: string): void {
  const data = Object.fromEntries(new URL(url).searchParams);
  const link = parseAttributionLink({ ...data, '~referring_link': url });
  if (link) device.attributionLink.emit(link);
}

export const onAttributionLink = device.attributionLink.listen;

({ setAttributionDeviceId, resolveAttributionLink, onAttributionLink }) satisfies typeof phone;
