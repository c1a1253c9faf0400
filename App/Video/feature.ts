import { EmptyScreen } from '@/Components/EmptyScreen';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { OttVideoDetail } from './episode/OttVideoDetailRedux';
import { ottVideoDetailWorkers } from './episode/OttVideoDetailSagas';
import { VideoDetailScreen } from './episode/VideoDetailScreen';
import { CategorizedVideoList } from './programmes/CategorizedVideoListRedux';
import { categorizedVideoListWorkers } from './programmes/CategorizedVideoListSagas';
import { OttVideoList } from './programmes/OttVideoListRedux';
import { ottVideoListWorkers } from './programmes/OttVideoListSagas';
import { ottVideos, videos } from './programmes/videoLists';

listKinds.add(ListType.VIDEO, videos);
listKinds.add(ListType.OTT_VIDEO, ottVideos);

export const video: Feature = {
  slices: [OttVideoDetail, OttVideoList, CategorizedVideoList],
  workers: [...ottVideoDetailWorkers, ...ottVideoListWorkers, ...categorizedVideoListWorkers],
  routes: {
    main: {
      LiveEvent: { screen: () => EmptyScreen },
      VideoDetail: { screen: () => VideoDetailScreen, options: ({ title }) => ({ title }) },
    },
  },
};
