import type { Feature } from '@/Navigation/feature';
import { ActivityScreen } from './ActivityScreen';
import { CommonList } from './CommonListRedux';

export const lists: Feature = {
  slices: [CommonList],
  routes: {
    main: {
      ActivityScreen: { screen: () => ActivityScreen, options: ({ name }) => ({ title: name }) },
    },
  },
};
