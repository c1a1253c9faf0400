import type { AppStore } from '@/Store/createAppStore';
import { checkPermission } from './PermissionService';
import { UserSettingActions } from './UserSettingRedux';

/** Whether the system shows the app's notifications. Where it doesn't say, nothing speaks against it. */
export const arePushNotificationsAllowed = async () =>
  ['granted', 'error'].includes(await checkPermission('notification'));

/** Switches the reader's own setting off where the system shows none of the app's notifications. */
export async function checkPushEnabled({ dispatch, getState }: AppStore): Promise<void> {
  const isAllowed = await arePushNotificationsAllowed();
  dispatch(UserSettingActions.updatePushEnabled(isAllowed && getState().userSetting.isPushEnabled));
}
