/*
 * Joins the video area's state, sagas and routes into one `Feature` for the app to start, and
 * registers how its lists and rows are drawn. The registrations are side effects of importing this
 * module, while the slices and sagas take effect when the exported object is used.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { listKinds, rowKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListItemType, ListType } from '@/News';
import { OttVideoDetail } from './episode/OttVideoDetailRedux';
import { ottVideoDetailSagas } from './episode/OttVideoDetailSagas';
import { episodeRow } from './listItem/episodeRow';
import { LiveEvents } from './liveEvent/LiveEventRedux';
import { liveEventSagas } from './liveEvent/LiveEventSagas';
import { CategorizedVideoList } from './programmes/CategorizedVideoListRedux';
import { categorizedVideoListSagas } from './programmes/CategorizedVideoListSagas';
import { OttVideoList } from './programmes/OttVideoListRedux';
import { ottVideoListSagas } from './programmes/OttVideoListSagas';
import { episodeList, videoList } from './programmes/videoLists';

// These calls run once, on the first import. A lookup of these kinds before that import would not
// find them.
listKinds.add(ListType.VIDEO, videoList);
listKinds.add(ListType.OTT_VIDEO, episodeList);
rowKinds.add(ListItemType.OTT_VIDEO, episodeRow);

export const video: Feature = {
  slices: [LiveEvents, OttVideoDetail, OttVideoList, CategorizedVideoList],
  sagas: [
    ...liveEventSagas,
    ...ottVideoDetailSagas,
    ...ottVideoListSagas,
    ...categorizedVideoListSagas,
  ],
  routes: {
    main: {
      LiveEvent: { screenName: ScreenNames.LIVE_EVENT },
      VideoDetail: { options: ({ title }) => ({ title }) },
    },
  },
};
