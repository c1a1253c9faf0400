/*
 * Gathers the store slice, the sagas and the route options of the article screen in one `Feature`
 * object.
 */
import { renderBackButton } from '@/Components/Header/BackIconButton';
import type { Feature } from '@/Navigation/feature';
import { textScreenNames } from '@/Reading';
import { ArticleSlice } from './ArticleRedux';
import { articleSagas } from './ArticleSagas';

export const article: Feature = {
  slices: [ArticleSlice],
  sagas: articleSagas,
  routes: {
    main: {
      ArticleDetail: {
        // Looks the name up anew at each call, and gives null while none is stored under the key.
        screenName: (key) => textScreenNames.get(key) ?? null,
        options: { headerLeft: renderBackButton },
      },
    },
  },
};
