import type { AppActions } from '@/Backend/AppRedux';
import { setLaunchImageInfo } from '@/Platform/Display/launchImage';
import type { ActionOf } from '@/Store/action';
import { call, type SagaGenerator } from '@/Store/effects';

/** Stores the launch image of the app config for the next launch. */
export function* saveLaunchImage({
  appConfig: { launchImage = {} },
}: ActionOf<typeof AppActions.loadAppConfigSuccess>): SagaGenerator {
  const { isEnable = false, start = '', end = '', url = '' } = launchImage;
  yield* call(setLaunchImageInfo, { isEnable, start, end, url });
}
