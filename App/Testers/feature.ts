import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const testers: Feature = {
  routes: {
    main: {
      CommonInfoScreen: {
        options: ({ title }) => ({ title }),
      },
      DebugMode: {
        screenName: ScreenNames.DEBUG_MODE,
        options: () => ({ title: t('debug.debugMode') }),
      },
      DebugModeTesterKey: {
        screenName: ScreenNames.TESTER_KEY_TEST,
        options: () => ({ title: t('debug.debugModeTesterKey') }),
      },
      PromptMessageTest: {
        screenName: ScreenNames.PROMPT_MESSAGE_TEST,
        options: { title: 'Prompt Message Test' },
      },
      WebviewTestScreen: {
        screenName: ScreenNames.WEBVIEW_TEST,
        options: () => ({ title: t('debug.debugModeWebview') }),
      },
    },
  },
};
