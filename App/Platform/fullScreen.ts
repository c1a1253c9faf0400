import { dismissBrowser } from 'expo-web-browser';

/** iOS: closes the in-app browser, which would cover the screen that a link opens. */
export const dismissTopFullScreen = (): void =>
  // It fails when nothing is open; Android and the browser build have no such call.
  void dismissBrowser()?.catch(() => {});
