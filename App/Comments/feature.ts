import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const comments: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      HotCommentListScreen: { screen: () => EmptyScreen },
    },
  },
};
