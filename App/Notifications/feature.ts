/*
 * Declares what notifications add to the app: a store slice, the sagas and two routes with their
 * tracking names and header options. The components for these routes are listed separately, under
 * the same route names.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { FeedBasedNotification } from './Center/FeedBasedNotificationRedux';
import { notificationSagas } from './Center/FeedBasedNotificationSagas';

export const notifications: Feature = {
  slices: [FeedBasedNotification],
  sagas: notificationSagas,
  routes: {
    main: {
      NotificationCenter: {
        screenName: ScreenNames.NOTIFICATION_CENTER,
        // A function, so that the title is translated when the options are requested, not when the
        // module loads.
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('notificationCenterScreen'),
        }),
      },
      NotificationSetting: {
        screenName: ScreenNames.NOTIFICATION_SETTING,
        options: () => ({ title: t('pushSetting') }),
      },
    },
  },
};
