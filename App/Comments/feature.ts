import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const comments: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      HotCommentListScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('hotCommentListScreen') }),
      },
    },
  },
};
