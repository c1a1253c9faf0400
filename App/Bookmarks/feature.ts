/*
 * Importing this module registers the bookmark list for its list type as a side effect. The
 * exported object bundles the bookmark slice, sagas and route, so that they can be plugged in
 * together.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { Bookmark } from './BookmarkRedux';
import { bookmarkSagas } from './BookmarkSagas';
import { bookmarkList } from './bookmarkList';

listKinds.add(ListType.BOOKMARK_ARTICLE, bookmarkList);

export const bookmarks: Feature = {
  slices: [Bookmark],
  sagas: bookmarkSagas,
  routes: {
    main: {
      Bookmark: {
        screenName: ScreenNames.BOOKMARK,
        // A function, so the title is translated when the options are requested, not when the
        // module loads.
        options: () => ({ title: t('bookmarkScreen') }),
      },
    },
  },
};
