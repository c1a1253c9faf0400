import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { FeedBasedNotification } from './Center/FeedBasedNotificationRedux';
import { notificationWorkers } from './Center/FeedBasedNotificationSagas';
import { NotificationCenter } from './Center/NotificationCenter';
import { PushSettingScreen } from './PushSetting/PushSettingScreen';

export const notifications: Feature = {
  slices: [FeedBasedNotification],
  workers: notificationWorkers,
  routes: {
    main: {
      NotificationCenter: {
        screen: () => NotificationCenter,
        screenName: ScreenNames.NOTIFICATION_CENTER,
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('notificationCenterScreen'),
        }),
      },
      NotificationSetting: {
        screen: () => PushSettingScreen,
        screenName: ScreenNames.NOTIFICATION_SETTING,
        options: () => ({ title: t('pushSetting') }),
      },
    },
  },
};
