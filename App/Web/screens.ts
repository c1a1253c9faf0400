/*
 * Maps the WebView route to a function returning its component.
 */
import type { Screens } from '@/Navigation/feature';
import { WebViewScreen } from './WebViewScreen';

export const webScreens: Screens = {
  WebView: () => WebViewScreen,
};
