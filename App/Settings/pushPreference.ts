import type { AppStore } from '@/Store/createAppStore';
import { checkPermission } from './PermissionService';
import { UserSettingActions } from './UserSettingRedux';

/** Switches the reader's own setting off where the system shows none of the app's notifications. */
export async function checkPushEnabled({ dispatch, getState }: AppStore): Promise<void> {
  const isAllowed = (await checkPermission('notification')) === 'granted';
  dispatch(UserSettingActions.updatePushEnabled(isAllowed && getState().userSetting.isPushEnabled));
}
