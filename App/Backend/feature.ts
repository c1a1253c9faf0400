import type { Feature } from '@/Navigation/feature';
import { App } from './AppRedux';
import { NetworkState } from './NetworkStateRedux';
import { RemoteConfig } from './RemoteConfig';
import { remoteConfigWorkers } from './RemoteConfigSagas';
import { Tokens } from './TokenRedux';
import { tokenWorkers } from './TokenSagas';

export const backend: Feature = {
  slices: [App, NetworkState, RemoteConfig, Tokens],
  workers: [...remoteConfigWorkers, ...tokenWorkers],
};
