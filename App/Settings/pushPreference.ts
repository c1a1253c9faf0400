import type { AppStore } from '@/Store/createAppStore';
import { checkPermission } from './PermissionService';
import { UserSettingActions } from './UserSettingRedux';

/** Whether the system allows notifications. Also true if the permission status is unavailable. */
export const arePushNotificationsAllowed = async () =>
  ['granted', 'error'].includes(await checkPermission('notification'));

/** Disables the app's push setting if the system blocks notifications. */
export async function disablePushIfBlocked({ dispatch, getState }: AppStore): Promise<void> {
  const isAllowed = await arePushNotificationsAllowed();
  dispatch(UserSettingActions.updatePushEnabled(isAllowed && getState().userSetting.isPushEnabled));
}
