/*
 * Bundles the feedback slice, its sagas and the options of its route into one feature.
 */
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { Zendesk } from './ZendeskRedux';
import { zendeskSagas } from './ZendeskSagas';

export const feedback: Feature = {
  slices: [Zendesk],
  sagas: zendeskSagas,
  routes: {
    root: {
      Feedback: {
        // A function, so that the title is translated when the options are requested, not when the
        // module loads.
        options: () => ({
          title: t('feedback.feedback'),
          headerShown: true,
        }),
      },
    },
  },
};
