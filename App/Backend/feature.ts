/*
 * Bundles the backend's store slices with the sagas for remote config and tokens, so that they
 * plug into the app as one feature.
 */
import type { Feature } from '@/Navigation/feature';
import { App } from './AppRedux';
import { NetworkState } from './NetworkStateRedux';
import { RemoteConfig } from './RemoteConfig';
import { remoteConfigSagas } from './RemoteConfigSagas';
import { Tokens } from './TokenRedux';
import { tokenSagas } from './TokenSagas';

export const backend: Feature = {
  slices: [App, NetworkState, RemoteConfig, Tokens],
  sagas: [...remoteConfigSagas, ...tokenSagas],
};
