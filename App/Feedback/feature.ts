import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { FeedbackScreen } from './FeedbackScreen';
import { Zendesk } from './ZendeskRedux';
import { zendeskWorkers } from './ZendeskSagas';

export const feedback: Feature = {
  slices: [Zendesk],
  workers: zendeskWorkers,
  routes: {
    root: {
      Feedback: {
        screen: () => FeedbackScreen,
        options: () => ({
          title: t('feedback.feedback'),
          headerShown: true,
        }),
      },
    },
  },
};
