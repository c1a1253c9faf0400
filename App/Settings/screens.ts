/*
 * Maps the route names of the settings to functions that return the screen component, as the
 * navigation's `Screens` type requires.
 */
import type { Screens } from '@/Navigation/feature';
import { ChangeFontScaleScreen } from './ChangeFontScaleScreen';
import { IDFASettingScreen } from './IDFASettingScreen';
import { LocationPermissionScreen } from './LocationPermissionScreen';

export const settingsScreens: Screens = {
  ChangeFontScale: () => ChangeFontScaleScreen,
  IDFASetting: () => IDFASettingScreen,
  LocationPermission: () => LocationPermissionScreen,
};
