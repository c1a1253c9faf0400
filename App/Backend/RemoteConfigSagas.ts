/*
 * Loads the remote config and applies it to the app's state, and loads the feature intro on
 * request. The values are first fetched into the store, then read back from there, split into ads
 * and app settings, and parsed. Each half catches its own errors, so a broken ad config doesn't
 * keep the app settings from loading. The applied version is recorded last, after both halves have
 * run.
 */
import { getAppVersionNumber } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { put, type SagaGenerator, select } from '@/Store/effects';
import { retryOnReconnect } from '@/Store/retryOnReconnect';
import { takeLatest } from '@/Store/sagas';
import { reportCommentUpdateTsSelector } from './AppConfigSelectors';
import { AppActions, parseFeatureIntro } from './AppRedux';
import { parseResponse } from './client';
import { vxNewsfeed } from './clients';
import { isConnectionError } from './http';
import { fields, list } from './parsers';
import { fetchRemoteConfig, getRemoteConfig } from './RemoteConfig';
import { parseAdConfigData, parseAppConfigData, type RemoteValues } from './RemoteConfigParsers';

export const remoteConfigSagas = [
  takeLatest(AppActions.loadAllRemoteConfig, () => retryOnReconnect(loadAllRemoteConfig)),
  takeLatest(AppActions.getFeatureIntro, getFeatureIntro),
];

function* loadAllRemoteConfig(): SagaGenerator<boolean> {
  const problem = yield* fetchRemoteConfig();
  // The problem is also null when Firebase reports no changes. Stored values that this app version
  // hasn't applied yet are therefore applied without a new download.
  if (problem === null) yield* applyRemoteConfig();
  return isConnectionError(problem);
}

function* applyRemoteConfig(): SagaGenerator {
  const { bucketId, adConfig, appConfig, etag } = yield* select(getRemoteConfig);
  // Runs before the check below, so the bucket is set even if the rest is skipped.
  if (bucketId) yield* put(AppActions.setBucketId(bucketId));
  // Skip a config that this app version has already applied. A new version may parse the config differently.
  const source = etag && `${getAppVersionNumber()} ${etag}`;
  // With version 120 and the ETag "abc" the source is "120 abc", and version 121 no longer matches
  // it. Values from an incomplete response have no ETag, so they are applied each time.
  if (source && source === (yield* select(({ app }) => app.configSource))) return;
  yield* loadAdConfig(adConfig);
  yield* loadAppConfig(appConfig);
  // Also reached when parsing failed, as both loaders handle their errors. The same config is then
  // not parsed again until its ETag or the app version changes.
  yield* put(AppActions.setConfigSource(source));
}

function* loadAdConfig(values: RemoteValues): SagaGenerator {
  yield* put(AppActions.loadAdConfigRequest());
  try {
    yield* put(AppActions.loadAdConfigSuccess(parseAdConfigData(values)));
  } catch (error) {
    logError('parsing the remote ad config', error);
    yield* put(AppActions.loadAdConfigFailure());
  }
}

function* loadAppConfig(values: RemoteValues): SagaGenerator {
  yield* put(AppActions.loadAppConfigRequest());
  // Must be read before the new config is put into the store, otherwise the comparison below could
  // see the new time on both sides.
  const previousUpdateTs = yield* select(reportCommentUpdateTsSelector);
  try {
    const config = parseAppConfigData(values);
    yield* put(AppActions.loadAppConfigSuccess(config));
    // A config without this time counts as 0 and so doesn't announce changed reasons unless the
    // previous time was negative.
    if ((config.reportCommentUpdateTs ?? 0) > previousUpdateTs) {
      yield* put(AppActions.reportReasonsChanged());
    }
  } catch (error) {
    yield* put(AppActions.loadAppConfigFailure(`getRemoteConfig error - ${error}`));
  }
}

const INTRO = 'zabro:intro:banner';
const parseIntros = fields({
  data: fields({ [INTRO]: fields({ items: list(parseFeatureIntro) }) }),
});

function* getFeatureIntro(): SagaGenerator {
  const response = parseResponse(yield* vxNewsfeed.getFeatureIntro(), parseIntros);
  // A failed request gives false and an empty list gives undefined. In both cases no action is
  // sent.
  const intro = response.ok && response.data.data[INTRO]?.items[0];
  if (intro) yield* put(AppActions.getFeatureIntroSuccess(intro));
}
