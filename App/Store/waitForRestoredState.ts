import { type SagaGenerator, select, take } from './effects';
import { StartupActions } from './StartupRedux';

/** Waits until what earlier runs have stored is back. */
export function* waitForRestoredState(): SagaGenerator {
  if (!(yield* select((state) => state.startup.get('persistHydrated')))) {
    yield* take(StartupActions.startup);
  }
}
