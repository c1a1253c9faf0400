import type { Feature } from '@/Navigation/feature';
import { WebViewScreen } from './WebViewScreen';

export const web: Feature = {
  routes: {
    main: {
      WebView: { screen: () => WebViewScreen, options: ({ title }) => ({ title }) },
    },
  },
};
