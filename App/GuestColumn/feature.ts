import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const guestColumn: Feature = {
  routes: {
    main: {
      Fan: { screen: () => EmptyScreen, options: () => ({ title: t('fanScreen') }) },
      Follow: { screen: () => EmptyScreen, options: () => ({ title: t('followScreen') }) },
      VxGuestDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
