import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const article: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      ArticleDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
      Bookmark: { screen: () => EmptyScreen, options: () => ({ title: t('bookmarkScreen') }) },
    },
  },
};
