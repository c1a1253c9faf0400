/*
 * Adds the news lists and their rows to the shared registries and exports the feature with the
 * state slice, the sagas and the options of a screen. The `add` calls are side effects of the
 * import, so these list and row types can be looked up only after this module has been loaded.
 */
import type { Feature } from '@/Navigation/feature';
import { ListItemType, ListType } from '@/News';
import { CommonList } from './CommonListRedux';
import { commonListSagas } from './CommonListSagas';
import { listKinds } from './listKinds';
import {
  categorizedVideos,
  categoryArticles,
  hotArticles,
  issues,
  recommendations,
} from './newsfeedLists';
import { rowKinds } from './rowKinds';
import { articleRow } from './rows/articleRow';
import { issueRow } from './rows/issueRow';
import { videoRow } from './rows/videoRow';
import { vxGuestRow } from './rows/vxGuestRow';

listKinds.add(ListType.CATEGORY_ARTICLE, categoryArticles);
listKinds.add(ListType.HOT_ARTICLE, hotArticles);
listKinds.add(ListType.RECOMMEND, recommendations);
listKinds.add(ListType.ISSUE, issues);
listKinds.add(ListType.CATEGORIZED_VIDEO, categorizedVideos);

rowKinds.add(ListItemType.ARTICLE, articleRow);
rowKinds.add(ListItemType.ISSUE, issueRow);
rowKinds.add(ListItemType.CATEGORIZED_VIDEO, videoRow);
rowKinds.add(ListItemType.VX_GUEST, vxGuestRow);

export const lists: Feature = {
  slices: [CommonList],
  sagas: commonListSagas,
  routes: {
    main: {
      ActivityScreen: { options: ({ name }) => ({ title: name }) },
    },
  },
};
