import { ScreenNames } from '@/Analytics/ScreenNames';
import { withoutSecrets } from '@/Links';
import type { Feature } from '@/Navigation/feature';
import { WebViewScreen } from './WebViewScreen';

export const web: Feature = {
  routes: {
    main: {
      WebView: {
        screen: () => WebViewScreen,
        screenName: (_, { url = '', screenName }) =>
          screenName
            ? `${ScreenNames.WEBVIEW}/${screenName}`
            : withoutSecrets(url) || ScreenNames.WEBVIEW,
        options: ({ hideHeader, disableDismissGesture }) => ({
          headerShown: hideHeader !== true,
          gestureEnabled: disableDismissGesture === false,
        }),
      },
    },
  },
};
