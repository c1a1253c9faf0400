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
          // From iOS 26 on a swipe anywhere would leave the page, also one that moves something in it.
          fullScreenGestureEnabled: false,
        }),
      },
    },
  },
};
