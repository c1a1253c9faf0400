import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { PushSettingScreen } from './PushSetting/PushSettingScreen';

export const notifications: Feature = {
  routes: {
    main: {
      NotificationCenter: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.NOTIFICATION_CENTER,
        options: () => ({ title: t('notificationCenterScreen') }),
      },
      NotificationSetting: {
        screen: () => PushSettingScreen,
        screenName: ScreenNames.NOTIFICATION_SETTING,
        options: () => ({ title: t('pushSetting') }),
      },
    },
  },
};
