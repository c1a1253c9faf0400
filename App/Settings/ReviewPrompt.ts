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

/**
 * Asks a reader who leaves an article or a film whether he likes the app, once he has opened it on
 * enough days since he was last asked.
 */
export function checkShowPopUpReview({
  dispatch,
  getState,
}: Pick<AppStore, 'dispatch' | 'getState'>) {
  const { app, review } = getState();
  const config: Readonly<Record<string, unknown>> = app.appConfig.popUpReview ?? {};
  const days = config[review.remainingReviewShownDurationType];
  if (config.enable !== true || typeof days !== 'number' || review.totalOpenAppDays < days) return;

  const waitFor = (durationType: string) =>
    void dispatch(ReviewActions.setRemainingReviewShownDurationType(durationType));
  // First, so that he is not asked again should the app end before he answers.
  waitFor('afterDismissDuration');
  showAlert({
    title: t('review.askForReview'),
    message: t('review.askForReviewMessage'),
    isDismissable: true,
    buttons: [
      { text: t('review.askForReviewNegative'), onPress: () => report(EVT_ACTION.TAP_NOT_SATISFY) },
      {
        text: t('review.askForReviewPositive'),
        onPress: () => {
          report(EVT_ACTION.TAP_SATISFY);
          waitFor('afterLikeDuration');
          askForRating().catch((error) => logError('asking for a rating', error));
        },
      },
    ],
  });
}

async function askForRating() {
  if (os === 'ios' && (await requestStoreReview().catch(() => false))) return;
  showAlert({
    title: t('review.askForRating'),
    message: t('review.askForRatingMessage'),
    isDismissable: true,
    buttons: [
      {
        text: t('review.askForFeedbackNegative'),
        onPress: () => report(EVT_ACTION.TAP_LATER_SATISFY),
      },
      {
        text: t('review.askForRatingPositive'),
        onPress: () => {
          report(EVT_ACTION.TAP_RATING);
          void openURL(storePage());
        },
      },
    ],
  });
}

const storePage = () =>
  os === 'ios'
    ? `itms-apps://itunes.apple.com/app/id${buildConfig.APP_STORE_ID}?action=write-review`
    : `market://details?id=${getBundleId()}`;

const report = (action: string) => Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, action);
