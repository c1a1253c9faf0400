/*
 * Maps the route names of the tester screens to functions that return their components. The keys
 * are the same as those of the routes in `feature.ts`.
 */
import type { Screens } from '@/Navigation/feature';
import { CommonInfoScreen } from './CommonInfoScreen';
import { DebugMode } from './DebugMode';
import { DebugModeTesterKey } from './DebugModeTesterKey';
import { PromptMessageTest } from './PromptMessageTest';
import { WebviewTestScreen } from './WebviewTestScreen';

export const testersScreens: Screens = {
  CommonInfoScreen: () => CommonInfoScreen,
  DebugMode: () => DebugMode,
  DebugModeTesterKey: () => DebugModeTesterKey,
  PromptMessageTest: () => PromptMessageTest,
  WebviewTestScreen: () => WebviewTestScreen,
};
