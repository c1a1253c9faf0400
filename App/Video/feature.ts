import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const video: Feature = {
  routes: {
    main: {
      LiveEvent: { screen: () => EmptyScreen },
      VideoDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
