import { type SagaGenerator, select, take } from '@/Store/effects';
import { appConfigStateSelector } from './AppConfigSelectors';
import { AppActions } from './AppRedux';

/** Waits, however long, for a configuration of the publisher; that of an earlier run will do. */
export function* waitAppConfigIsLoaded(): SagaGenerator {
  if ((yield* select(appConfigStateSelector)) !== 'SUCCESS')
    yield* take(AppActions.loadAppConfigSuccess);
}
