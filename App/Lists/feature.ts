import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const lists: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      ActivityScreen: { screen: () => EmptyScreen, options: ({ name }) => ({ title: name }) },
    },
  },
};
