import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';
import { OttVideoDetail } from './episode/OttVideoDetailRedux';
import { ottVideoDetailWorkers } from './episode/OttVideoDetailSagas';
import { VideoDetailScreen } from './episode/VideoDetailScreen';

export const video: Feature = {
  slices: [OttVideoDetail],
  workers: ottVideoDetailWorkers,
  routes: {
    main: {
      LiveEvent: { screen: () => EmptyScreen },
      VideoDetail: { screen: () => VideoDetailScreen, options: ({ title }) => ({ title }) },
    },
  },
};
