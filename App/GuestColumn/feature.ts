import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const guestColumn: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      Fan: { screen: () => EmptyScreen },
      Follow: { screen: () => EmptyScreen },
      VxGuestDetail: { screen: () => EmptyScreen },
    },
  },
};
