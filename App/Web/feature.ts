import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';

export const web: Feature = {
  routes: {
    main: {
      WebView: {
        screenName: (_, { url = '', screenName }) =>
          screenName ? `${ScreenNames.WEBVIEW}/${screenName}` : url || ScreenNames.WEBVIEW,
        options: ({ hideHeader, disableDismissGesture }) => ({
          headerShown: hideHeader !== true,
          gestureEnabled: disableDismissGesture === false,
          // Since iOS 26, a swipe anywhere on the screen goes back, so swiping a carousel would close the page.
          fullScreenGestureEnabled: false,
        }),
      },
    },
  },
};
