import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const article: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      ArticleDetail: { screen: () => EmptyScreen },
      Bookmark: { screen: () => EmptyScreen },
    },
  },
};
