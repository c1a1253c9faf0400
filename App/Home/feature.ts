import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const home: Feature = {
  slices: [],
  workers: [],
  routes: {
    tabs: {
      Tabbar1: {
        screen: () => EmptyScreen,
        button: { name: 'home', label: () => t('homeScreen'), pressAction: 'TapHome' },
      },
    },
    main: {
      Search: { screen: () => EmptyScreen },
    },
  },
};
