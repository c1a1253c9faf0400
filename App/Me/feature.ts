/*
 * Declares the routes of the Me tab and its sub-screens: titles, tracked screen names and the tab
 * button. `meScreens` pairs the same route names with components. Titles are functions that call
 * `t` when asked, so they aren't fixed at import time.
 */
import { hasSsoSession } from '@/Account';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { getScreenName } from './meTracking';

export const me: Feature = {
  routes: {
    tabs: {
      Tabbar4: {
        screenName: getScreenName,
        button: {
          name: 'profile',
          // Takes the state as its argument, so the label can follow sign-in and sign-out.
          label: ({ auth }) => t(hasSsoSession(auth) ? 'profile' : 'notLoggedIn'),
          pressAction: EVT_ACTION.TAP_ME,
        },
      },
    },
    main: {
      About: {
        screenName: ScreenNames.ABOUT,
        options: () => ({ title: t('about') }),
      },
      AutoplaySetting: {
        screenName: ScreenNames.AUTOPLAY_SETTING,
        options: () => ({ title: t('autoplaySettingTitle') }),
      },
      Setting: {
        screenName: ScreenNames.SETTINGS,
        options: () => ({ title: t('settingScreen') }),
      },
    },
  },
};
