import { getAppVersionNumber } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { comesBack } from '@/Store/comesBack';
import { put, type Steps, select } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { reportCommentUpdateTsSelector } from './AppConfigSelectors';
import { AppActions, readFeatureIntro } from './AppRedux';
import { readAnswer } from './client';
import { vxNewsfeed } from './clients';
import { isCutOff } from './http';
import { fetchRemoteConfig, getRemoteConfig } from './RemoteConfig';
import { parseAdConfigData, parseAppConfigData, type RemoteValues } from './RemoteConfigParsers';
import { fields, list } from './read';

export const remoteConfigWorkers = [
  latest(AppActions.loadAllRemoteConfig, () => comesBack(loadAllRemoteConfig)),
  latest(AppActions.getFeatureIntro, getFeatureIntro),
];

function* loadAllRemoteConfig(): Steps<boolean> {
  const problem = yield* fetchRemoteConfig();
  if (problem === null) yield* applyRemoteConfig();
  return isCutOff(problem);
}

function* applyRemoteConfig(): Steps {
  const { bucketId, adConfig, appConfig, etag } = yield* select(getRemoteConfig);
  if (bucketId) yield* put(AppActions.setBucketId(bucketId));
  // Another version of the app may read the same values differently.
  const source = etag && `${getAppVersionNumber()} ${etag}`;
  if (source && source === (yield* select(({ app }) => app.configSource))) return;
  yield* loadAdConfig(adConfig);
  yield* loadAppConfig(appConfig);
  yield* put(AppActions.setConfigSource(source));
}

function* loadAdConfig(values: RemoteValues): Steps {
  yield* put(AppActions.loadAdConfigRequest());
  try {
    yield* put(AppActions.loadAdConfigSuccess(parseAdConfigData(values)));
  } catch (error) {
    logError('reading the remote ad configuration', error);
    yield* put(AppActions.loadAdConfigFailure());
  }
}

function* loadAppConfig(values: RemoteValues): Steps {
  yield* put(AppActions.loadAppConfigRequest());
  const heldUpdateTs = yield* select(reportCommentUpdateTsSelector);
  try {
    const config = parseAppConfigData(values);
    yield* put(AppActions.loadAppConfigSuccess(config));
    if ((config.reportCommentUpdateTs ?? 0) > heldUpdateTs) {
      yield* put(AppActions.reportReasonsChanged());
    }
  } catch (error) {
    yield* put(AppActions.loadAppConfigFailure(`getRemoteConfig error - ${error}`));
  }
}

const INTRO = 'zabro:intro:banner';
const readIntros = fields({ data: fields({ [INTRO]: fields({ items: list(readFeatureIntro) }) }) });

function* getFeatureIntro(): Steps {
  const response = readAnswer(yield* vxNewsfeed.getFeatureIntro(), readIntros);
  const intro = response.ok && response.data.data[INTRO]?.items[0];
  if (intro) yield* put(AppActions.getFeatureIntroSuccess(intro));
}
