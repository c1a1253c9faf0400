import { NativeModules } from 'react-native';
import branch from 'react-native-branch';
import { buildSettings } from '../buildSettings';
import { logError } from '../log';
import { type AttributionLink, parseAttributionLink } from './attributionLink';

// The native library is only included in builds with a Branch key. Without it, this module does nothing.
const isConfigured = Boolean(buildSettings.BRANCH_KEY && NativeModules.RNBranch);

export function setAttributionDeviceId(deviceId: string): void {
  if (isConfigured) branch.setIdentity(deviceId);
}

/** Resolves a Branch link. The result is passed to the listeners of `onAttributionLink`. */
export function resolveAttributionLink(link: string): void {
  if (isConfigured) branch.openURL(link, { newActivity: true });
}

export function onAttributionLink(listener: (link: AttributionLink) => void): () => void {
  if (!isConfigured) return () => {};
  return branch.subscribe(({ error, params }) => {
    if (error) return logError('Error from Branch', error);
    const link = parseAttributionLink(params ?? {});
    if (link) listener(link);
  });
}
