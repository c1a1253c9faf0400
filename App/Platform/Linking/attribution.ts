import { NativeModules } from 'react-native';
import branch from 'react-native-branch';
import { buildSettings } from '../buildSettings';
import { logError } from '../log';
import { type AttributionLink, readAttributionLink } from './attributionLink';

// Without its key there is no attribution service, and every call here does nothing. Its library is only
// in phone projects that were written with the key.
const isConfigured = Boolean(buildSettings.BRANCH_KEY && NativeModules.RNBranch);

export function setAttributionIdentity(deviceId: string): void {
  if (isConfigured) branch.setIdentity(deviceId);
}

/** Has the service resolve one of its links; the answer comes to `onAttributionLink`. */
export function resolveAttributionLink(link: string): void {
  if (isConfigured) branch.openURL(link, { newActivity: true });
}

export function onAttributionLink(listener: (link: AttributionLink) => void): () => void {
  if (!isConfigured) return () => {};
  return branch.subscribe(({ error, params }) => {
    if (error) return logError('Error from Branch', error);
    const link = readAttributionLink(params ?? {});
    if (link) listener(link);
  });
}
