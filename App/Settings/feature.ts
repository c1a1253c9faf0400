import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const settings: Feature = {
  slices: [],
  workers: [],
  routes: {
    tabs: {
      Tabbar4: {
        screen: () => EmptyScreen,
        button: { name: 'profile', label: () => t('notLoggedIn'), pressAction: 'TapMe' },
      },
    },
    root: {
      ChangeFontScale: { screen: () => EmptyScreen },
      Feedback: { screen: () => EmptyScreen },
      IDFASetting: { screen: () => EmptyScreen },
      LocationPermission: { screen: () => EmptyScreen },
    },
    main: {
      About: { screen: () => EmptyScreen },
      AutoplaySetting: { screen: () => EmptyScreen },
      CommonInfoScreen: { screen: () => EmptyScreen },
      DebugMode: { screen: () => EmptyScreen },
      DebugModeTesterKey: { screen: () => EmptyScreen },
      PromptMessageTest: { screen: () => EmptyScreen },
      Setting: { screen: () => EmptyScreen },
      WebviewTestScreen: { screen: () => EmptyScreen },
    },
  },
};
