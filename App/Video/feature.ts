import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';
import { LiveEvents } from './LiveEventRedux';
import { liveEventWorkers } from './LiveEventSagas';
import { LiveEventScreen } from './LiveEventScreen';

export const video: Feature = {
  slices: [LiveEvents],
  workers: liveEventWorkers,
  routes: {
    main: {
      LiveEvent: { screen: () => LiveEventScreen, screenName: ScreenNames.LIVE_EVENT },
      VideoDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
