import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const web: Feature = {
  routes: {
    main: {
      WebView: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
