import { type SagaGenerator, select, take } from '@/Store/effects';
import { appConfigStateSelector } from './AppConfigSelectors';
import { AppActions } from './AppRedux';

/** Waits without a time limit until a remote config is available. The one of an earlier session is enough. */
export function* waitAppConfigIsLoaded(): SagaGenerator {
  if ((yield* select(appConfigStateSelector)) !== 'SUCCESS')
    yield* take(AppActions.loadAppConfigSuccess);
}
