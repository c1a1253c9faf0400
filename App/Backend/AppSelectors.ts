import { shouldCheckIDFA } from '@/Platform/device';
import type { StoreState } from '@/Store/state';

export const bucketIdSelector = ({ app }: StoreState) => app.bucketId;

/** The reader has still to be asked whether he may be tracked. */
export const idfaRequestSelector = ({ app }: StoreState) =>
  shouldCheckIDFA() &&
  !app.isIdfaSet &&
  app.appConfig.idfaPermissionRequestOption === 'permissionRequest';
