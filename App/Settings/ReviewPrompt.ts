/*
 * Asks the user for a review once enough days of use have passed, in two steps: first whether they
 * like the app, then, after a positive answer, for a rating. The review state names the app config
 * field with the required number of days, and each step of the prompt decides which field applies
 * next.
 */
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { buildConfig } from '@/Backend/buildConfig';
import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { requestStoreReview } from '@/Platform/Dialogs/storeReview';
import { getBundleId } from '@/Platform/device';
import { openURL } from '@/Platform/Linking/links';
import { logError } from '@/Platform/log';
import { os } from '@/Platform/os';
import type { AppStore } from '@/Store/createAppStore';
import { ReviewActions } from './ReviewRedux';

/** Shows the review prompt if the user has opened the app on enough days since the last prompt. */
export function checkShowPopUpReview({
  dispatch,
  getState,
}: Pick<AppStore, 'dispatch' | 'getState'>) {
  const { app, review } = getState();
  const config: Readonly<Record<string, unknown>> = app.appConfig.popUpReview ?? {};
  const days = config[review.remainingReviewShownDurationType];
  // The field name comes from the state, so the config may lack it; then no prompt appears. With a
  // duration of 5, the prompt appears from a count of 5 on.
  if (config.enable !== true || typeof days !== 'number' || review.totalOpenAppDays < days) return;

  // The action's day count defaults to 0, so this changes the duration and resets the count
  // together.
  const restartCount = (durationType: string) =>
    void dispatch(ReviewActions.setRemainingReviewShownDurationType(durationType));
  // Restart the count before the user answers the prompt, because the user may quit the app instead.
  restartCount('afterDismissDuration');
  showAlert({
    title: t('review.askForReview'),
    message: t('review.askForReviewMessage'),
    isDismissable: true,
    buttons: [
      {
        text: t('review.askForReviewNegative'),
        onPress: () => trackFeedbackEvent(EVT_ACTION.TAP_NOT_SATISFY),
      },
      {
        text: t('review.askForReviewPositive'),
        onPress: () => {
          trackFeedbackEvent(EVT_ACTION.TAP_SATISFY);
          // Overrides the `afterDismissDuration` set above. A negative answer or a dismissal
          // leaves that one in place.
          restartCount('afterLikeDuration');
          askForRating().catch((error) => logError('requesting a review', error));
        },
      },
    ],
  });
}

async function askForRating() {
  // If the system's review request fails or reports false, the user gets the alert below instead.
  // Other platforms go straight to the alert.
  if (os === 'ios' && (await requestStoreReview().catch(() => false))) return;
  showAlert({
    title: t('review.askForRating'),
    message: t('review.askForRatingMessage'),
    isDismissable: true,
    buttons: [
      {
        text: t('review.askForFeedbackNegative'),
        onPress: () => trackFeedbackEvent(EVT_ACTION.TAP_LATER_SATISFY),
      },
      {
        text: t('review.askForRatingPositive'),
        onPress: () => {
          trackFeedbackEvent(EVT_ACTION.TAP_RATING);
          void openURL(getAppStoreUrl());
        },
      },
    ],
  });
}

const getAppStoreUrl = () =>
  os === 'ios'
    ? `itms-apps://itunes.apple.com/app/id${buildConfig.APP_STORE_ID}?action=write-review`
    : `market://details?id=${getBundleId()}`;

const trackFeedbackEvent = (action: string) =>
  Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, action);
