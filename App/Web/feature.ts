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
          // From iOS 26 a swipe anywhere goes back, so carousels in the page would close it.
          fullScreenGestureEnabled: false,
        }),
      },
    },
  },
};
