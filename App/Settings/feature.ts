import type { Feature } from '@/Navigation/feature';
import { darkModeSlot } from '@/Themes/darkModeSlot';
import { ChangeFontScaleScreen } from './ChangeFontScaleScreen';
import { Geolocation } from './GeolocationRedux';
import { IDFASettingScreen } from './IDFASettingScreen';
import { LocationPermissionScreen } from './LocationPermissionScreen';
import { Permissions } from './PermissionPrompt/PermissionRedux';
import { Review } from './ReviewRedux';
import { reviewWorkers } from './ReviewSagas';
import { UserSetting, UserSettingActions } from './UserSettingRedux';

darkModeSlot.fill({
  isDarkMode: (state) => state.userSetting.isDarkMode,
  toggleDarkMode: UserSettingActions.toggleDarkMode,
});

export const settings: Feature = {
  slices: [Geolocation, Permissions, Review, UserSetting],
  workers: reviewWorkers,
  routes: {
    root: {
      ChangeFontScale: {
        screen: () => ChangeFontScaleScreen,
        options: { animation: 'none' },
      },
      IDFASetting: { screen: () => IDFASettingScreen },
      LocationPermission: {
        screen: () => LocationPermissionScreen,
        options: { animation: 'none' },
      },
    },
  },
};
