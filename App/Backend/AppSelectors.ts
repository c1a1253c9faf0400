import { shouldCheckIDFA } from '@/Platform/device';
import type { StoreState } from '@/Store/state';

export const bucketIdSelector = ({ app }: StoreState) => app.bucketId;

/** True if the app has to ask for the tracking permission. */
export const idfaRequestSelector = ({ app }: StoreState) =>
  shouldCheckIDFA() &&
  !app.isIdfaSet &&
  app.appConfig.idfaPermissionRequestOption === 'permissionRequest';
