import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const home: Feature = {
  slices: [],
  workers: [],
  routes: {
    tabs: {
      Tabbar1: {
        screen: () => EmptyScreen,
        button: { name: 'home', label: () => '主页', pressAction: 'TapHome' },
      },
    },
    main: {
      Search: { screen: () => EmptyScreen },
    },
  },
};
