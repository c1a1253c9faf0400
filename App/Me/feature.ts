import { isLoggedIn } from '@/Account';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { AboutScreen } from './AboutScreen';
import { AutoplaySettingScreen } from './AutoplaySettingScreen';
import { MeScreen } from './MeScreen';
import { getScreenName } from './meViews';
import { SettingScreen } from './SettingScreen';

export const me: Feature = {
  routes: {
    tabs: {
      Tabbar4: {
        screen: () => MeScreen,
        screenName: getScreenName,
        button: {
          name: 'profile',
          label: ({ auth }) => t(isLoggedIn(auth) ? 'profile' : 'notLoggedIn'),
          pressAction: EVT_ACTION.TAP_ME,
        },
      },
    },
    main: {
      About: {
        screen: () => AboutScreen,
        screenName: ScreenNames.ABOUT,
        options: () => ({ title: t('about') }),
      },
      AutoplaySetting: {
        screen: () => AutoplaySettingScreen,
        screenName: ScreenNames.AUTOPLAY_SETTING,
        options: () => ({ title: t('autoplaySettingTitle') }),
      },
      Setting: {
        screen: () => SettingScreen,
        screenName: ScreenNames.SETTINGS,
        options: () => ({ title: t('settingScreen') }),
      },
    },
  },
};
