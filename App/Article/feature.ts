import { backIcon } from '@/Components/Header/BackIconButton';
import type { Feature } from '@/Navigation/feature';
import { textScreenNames } from '@/Reading';
import { ArticleSlice } from './ArticleRedux';
import { articleWorkers } from './ArticleSagas';

export const article: Feature = {
  slices: [ArticleSlice],
  workers: articleWorkers,
  routes: {
    main: {
      ArticleDetail: {
        screenName: (key) => textScreenNames.get(key) ?? null,
        options: { headerLeft: backIcon },
      },
    },
  },
};
