import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ArticleSlice } from './ArticleRedux';
import { articleWorkers } from './ArticleSagas';

export const article: Feature = {
  slices: [ArticleSlice],
  workers: articleWorkers,
  routes: {
    main: {
      ArticleDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
      Bookmark: { screen: () => EmptyScreen, options: () => ({ title: t('bookmarkScreen') }) },
    },
  },
};
