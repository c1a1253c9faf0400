/*
 * Declares the routes of the tester screens in the `main` group. Each entry pairs a function that
 * returns the component with the header options, and most add a screen name from `ScreenNames`.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { CommonInfoScreen } from './CommonInfoScreen';
import { DebugMode } from './DebugMode';
import { DebugModeTesterKey } from './DebugModeTesterKey';
import { PromptMessageTest } from './PromptMessageTest';
import { WebviewTestScreen } from './WebviewTestScreen';

export const testers: Feature = {
  routes: {
    main: {
      CommonInfoScreen: {
        screen: () => CommonInfoScreen,
        // The title differs per value shown: the ID rows pass it to `navigate` together with
        // `displayData`.
        options: ({ title }) => ({ title }),
      },
      DebugMode: {
        screen: () => DebugMode,
        screenName: ScreenNames.DEBUG_MODE,
        // A function delays the call of `t` until the options are needed. A plain object would fix
        // the text while this module loads.
        options: () => ({ title: t('debug.debugMode') }),
      },
      DebugModeTesterKey: {
        screen: () => DebugModeTesterKey,
        screenName: ScreenNames.TESTER_KEY_TEST,
        options: () => ({ title: t('debug.debugModeTesterKey') }),
      },
      PromptMessageTest: {
        screen: () => PromptMessageTest,
        screenName: ScreenNames.PROMPT_MESSAGE_TEST,
        options: { title: 'Prompt Message Test' },
      },
      WebviewTestScreen: {
        screen: () => WebviewTestScreen,
        screenName: ScreenNames.WEBVIEW_TEST,
        options: () => ({ title: t('debug.debugModeWebview') }),
      },
    },
  },
};
