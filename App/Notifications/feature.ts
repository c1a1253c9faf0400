import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const notifications: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      NotificationCenter: { screen: () => EmptyScreen },
      NotificationSetting: { screen: () => EmptyScreen },
    },
  },
};
