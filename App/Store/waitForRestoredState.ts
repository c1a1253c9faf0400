import { type SagaGenerator, select, take } from './effects';
import { StartupActions } from './StartupRedux';

/** Waits until the stored state has been restored. */
export function* waitForRestoredState(): SagaGenerator {
  if (!(yield* select((state) => state.startup.get('persistHydrated')))) {
    yield* take(StartupActions.startup);
  }
}
