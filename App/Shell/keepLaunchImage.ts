/*
 * Hands the launch image settings of a loaded app config to the platform, with a disabled image
 * and empty texts in place of settings that are undefined.
 */
import type { AppActions } from '@/Backend/AppRedux';
import { setLaunchImageInfo } from '@/Platform/launchImage';
import type { ActionOf } from '@/Store/action';
import { call, type Steps } from '@/Store/effects';

/** The next start shows what this configuration names. */
export function* keepLaunchImage({
  appConfig: { launchImage = {} },
}: ActionOf<typeof AppActions.loadAppConfigSuccess>): Steps {
  const { isEnable = false, start = '', end = '', url = '' } = launchImage;
  yield* call(setLaunchImageInfo, { isEnable, start, end, url });
}
