import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { textScreenNames } from '@/Reading';
import { ArticleSlice } from './ArticleRedux';
import { articleWorkers } from './ArticleSagas';
import { Bookmark } from './BookmarkRedux';
import { bookmarkWorkers } from './BookmarkSagas';
import { bookmarks } from './bookmarkList';

listKinds.add(ListType.BOOKMARK_ARTICLE, bookmarks);

export const article: Feature = {
  slices: [ArticleSlice, Bookmark],
  workers: [...articleWorkers, ...bookmarkWorkers],
  routes: {
    main: {
      ArticleDetail: {
        screenName: (key) => textScreenNames.get(key) ?? null,
      },
      Bookmark: {
        screenName: ScreenNames.BOOKMARK,
        options: () => ({ title: t('bookmarkScreen') }),
      },
    },
  },
};
