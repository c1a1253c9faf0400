import { isLoggedIn } from '@/Account';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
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
    tabs: {
      Tabbar4: {
        screen: () => EmptyScreen,
        button: {
          name: 'profile',
          label: ({ auth }) => t(isLoggedIn(auth) ? 'profile' : 'notLoggedIn'),
          pressAction: EVT_ACTION.TAP_ME,
        },
      },
    },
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
    main: {
      About: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.ABOUT,
        options: () => ({ title: t('about') }),
      },
      AutoplaySetting: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('autoplaySettingTitle') }),
      },
      Setting: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.SETTINGS,
        options: () => ({ title: t('settingScreen') }),
      },
    },
  },
};
