import { type SagaGenerator, select, take } from '@/Store/effects';
import { appConfigStateSelector } from './AppConfigSelectors';
import { AppActions } from './AppRedux';

/** Waits until the app config has loaded, without a time limit. A stored config from an earlier session also counts. */
export function* waitAppConfigIsLoaded(): SagaGenerator {
  if ((yield* select(appConfigStateSelector)) !== 'SUCCESS')
    yield* take(AppActions.loadAppConfigSuccess);
}
