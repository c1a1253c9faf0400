import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './attribution';
import { readAttributionLink } from './attributionLink';

export const setAttributionIdentity = () => {};

/** The service's long links carry in their query what it would answer. */
export function resolveAttributionLink(url: string): void {
  const data = Object.fromEntries(new URL(url).searchParams);
  const link = readAttributionLink({ ...data, '~referring_link': url });
  if (link) device.attributionLink.tell(link);
}

export const onAttributionLink = device.attributionLink.listen;

({ setAttributionIdentity, resolveAttributionLink, onAttributionLink }) satisfies typeof phone;
