import { ScreenNames } from '@/Analytics/ScreenNames';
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
      CommonInfoScreen: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
      DebugMode: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.DEBUG_MODE,
        options: () => ({ title: t('debug.debugMode') }),
      },
      DebugModeTesterKey: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.TESTER_KEY_TEST,
        options: () => ({ title: t('debug.debugModeTesterKey') }),
      },
      PromptMessageTest: { screen: () => EmptyScreen, screenName: ScreenNames.PROMPT_MESSAGE_TEST },
      WebviewTestScreen: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.WEBVIEW_TEST,
        options: () => ({ title: t('debug.debugModeWebview') }),
      },
    },
  },
};
