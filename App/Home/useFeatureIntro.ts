/*
 * Opens an alert for the intro held in the store while the recommendation list is in view, and
 * closes it when the list is left. The store's `shownIntro` keeps an intro from counting as new
 * twice, while the module variable `unanswered` lets the same one reopen until a button is
 * pressed. One effect opens and another closes; both go through the shared alert slice, so an open
 * alert of any kind holds the news back.
 */
import { useEffect } from 'react';
import { getSignOnId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { AppActions, type FeatureIntro } from '@/Backend/AppRedux';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { t } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';

const ALERT_NAME = 'featureIntroAlert';

/**
 * Closed because the reader was led elsewhere; it is shown again when he comes back. The list that he left
 * may be another one by then.
 */
let unanswered: number | undefined;

/** Shows news of the app itself, each once, over the recommendations. */
export function useFeatureIntro(isRecommendList: boolean, isSeen: boolean) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const intro = useSelector((state) => state.app.featureIntro);
  const isNew = useSelector(({ app }) => !!intro?.id && !app.shownIntro.includes(intro.id));
  const isFree = useSelector(({ popUpAlert }) => !popUpAlert.isOpen);

  // `isFree` is a dependency, so news that arrives under another alert opens once that one has
  // closed. Opening our own alert also reruns this effect, which then stops at the first guard.
  useEffect(() => {
    if (!isRecommendList || !isSeen || !intro || !isFree) return;
    // Intro 7, once in `shownIntro`, passes only while `unanswered` is 7. After an answer both
    // conditions fail and it stays away.
    if (!isNew && unanswered !== intro.id) return;
    const report = (action: string) => {
      // Read when the event happens, since account and bucket may change while the alert is open.
      // `intro` stays the one the alert was built from.
      const { auth, app } = getState();
      const payload = {
        account_id: getSignOnId(auth),
        message_id: intro.id,
        type: intro.url ? 'go_to_page' : 'prompt',
        bucket_id: app.bucketId,
      };
      Tracker.trackEvent(EVT_CATEGORY.FEATURE_INTRO, action, toGaPiwikData(payload));
    };
    const answer = (action: string) => {
      unanswered = undefined;
      report(action);
    };
    unanswered = intro.id;
    // A reopened alert skips this block, so the reach event is not counted again.
    if (isNew) {
      report(EVT_ACTION.FEATURE_INTRO_REACH);
      dispatch(AppActions.setShownIntro(intro.id));
    }
    dispatch(PopUpAlertActions.openPopUpAlert(alertOf(intro, answer)));
  }, [isRecommendList, isSeen, intro, isNew, isFree, dispatch, getState]);

  useEffect(() => {
    if (!isRecommendList || isSeen) return;
    // Other alerts are not this list's to close.
    if (getState().popUpAlert.alertName === ALERT_NAME) {
      dispatch(PopUpAlertActions.closePopUpAlert());
    }
  }, [isRecommendList, isSeen, dispatch, getState]);
}

/**
 * With a URL there are two buttons and the positive one carries a navigation action. Without one,
 * `action` and `negativeText` are null and the positive text is a confirmation.
 */
const alertOf = ({ description, image, url }: FeatureIntro, report: (action: string) => void) => ({
  message: description,
  // Without an address its frame shows a placeholder.
  icon: image ?? '',
  isLargeImage: true,
  alertName: ALERT_NAME,
  positiveText: t(url ? 'appIntroPopup.actionBtn' : 'appIntroPopup.confirmBtn'),
  negativeText: url ? t('appIntroPopup.cancelBtn') : null,
  onPressPositive: {
    action: url ? NavigationActions.navigateToDeeplinkScreen(url) : null,
    func: () => report(EVT_ACTION.FEATURE_INTRO_ACTION_CLICKED),
  },
  onPressNegative: { func: () => report(EVT_ACTION.FEATURE_INTRO_DISMISS_CLICKED) },
});
