import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const notifications: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      NotificationCenter: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('notificationCenterScreen') }),
      },
      NotificationSetting: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('pushSetting') }),
      },
    },
  },
};
