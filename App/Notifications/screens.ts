/*
 * Maps each notification route to a function that returns its component; the keys have to match
 * the route names in the feature.
 */
import type { Screens } from '@/Navigation/feature';
import { NotificationCenter } from './Center/NotificationCenter';
import { PushSettingScreen } from './PushSetting/PushSettingScreen';

export const notificationsScreens: Screens = {
  NotificationCenter: () => NotificationCenter,
  NotificationSetting: () => PushSettingScreen,
};
