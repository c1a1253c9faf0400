/*
 * Connects the feature intro in the store to the shared alert. When the list is visible and no
 * alert is open, the first effect records the intro as shown, reports it and opens the alert; the
 * second effect closes it when focus is lost. Button callbacks lead back to `finish`, which ends
 * the pending state and tracks the choice. `pendingIntroId` lives in the module, so it outlasts an
 * unmount of the component but not a restart of the app.
 */
import { useEffect } from 'react';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { AppActions, type FeatureIntro } from '@/Backend/AppRedux';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { t } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';

const ALERT_NAME = 'featureIntroAlert';

/** The ID of the intro that the user has not answered yet. The intro reappears when the user returns to the list. */
let pendingIntroId: number | undefined;

/** Shows an alert about each new feature once, while the recommendations are visible. */
export function useFeatureIntroAlert(isRecommendList: boolean, isFocused: boolean) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const intro = useSelector((state) => state.app.featureIntro);
  const isNew = useSelector(({ app }) => !!intro?.id && !app.shownIntro.includes(intro.id));
  const canOpenAlert = useSelector(({ popUpAlert }) => !popUpAlert.isOpen);

  useEffect(() => {
    if (!isRecommendList || !isFocused || !intro || !canOpenAlert) return;
    // Two kinds of intro get past this line: one not yet in `shownIntro`, and one that was shown
    // but closed without an answer. A new intro may replace a pending one, whose ID is then
    // overwritten below.
    if (!isNew && pendingIntroId !== intro.id) return;
    const track = (action: string) => {
      const { auth, app } = getState();
      const payload = {
        account_id: getSsoAccountId(auth),
        message_id: intro.id,
        type: intro.url ? 'go_to_page' : 'prompt',
        bucket_id: app.bucketId,
      };
      Tracker.trackEvent(EVT_CATEGORY.FEATURE_INTRO, action, toGaPiwikData(payload));
    };
    const finish = (action: string) => {
      // Must be cleared on an answer. Otherwise the effect would open the same alert again as soon
      // as `canOpenAlert` turns true.
      pendingIntroId = undefined;
      track(action);
    };
    pendingIntroId = intro.id;
    if (isNew) {
      track(EVT_ACTION.FEATURE_INTRO_REACH);
      // Makes `isNew` false on the next render. From then on, only `pendingIntroId` can bring this
      // intro back.
      dispatch(AppActions.setShownIntro(intro.id));
    }
    dispatch(PopUpAlertActions.openPopUpAlert(createFeatureIntroAlert(intro, finish)));
  }, [isRecommendList, isFocused, intro, isNew, canOpenAlert, dispatch, getState]);

  // Checks the alert name at the moment of leaving, through `getState`, so that changes to the
  // alert don't rerun this effect. `pendingIntroId` is left as it is, which lets the first effect
  // reopen the alert on return.
  useEffect(() => {
    if (!isRecommendList || isFocused) return;
    // Don't close alerts of other features.
    if (getState().popUpAlert.alertName === ALERT_NAME) {
      dispatch(PopUpAlertActions.closePopUpAlert());
    }
  }, [isRecommendList, isFocused, dispatch, getState]);
}

/**
 * `onFinish` receives a different action for each button, so tracking can tell a click from a
 * dismissal. Both buttons end the pending state.
 */
const createFeatureIntroAlert = (
  { description, image, url }: FeatureIntro,
  onFinish: (action: string) => void,
) => ({
  message: description,
  // With an empty URL, the alert shows a placeholder image.
  icon: image ?? '',
  isLargeImage: true,
  alertName: ALERT_NAME,
  positiveText: t(url ? 'appIntroPopup.actionBtn' : 'appIntroPopup.confirmBtn'),
  negativeText: url ? t('appIntroPopup.cancelBtn') : null,
  onPressPositive: {
    action: url ? NavigationActions.navigateToDeeplinkScreen(url) : null,
    func: () => onFinish(EVT_ACTION.FEATURE_INTRO_ACTION_CLICKED),
  },
  onPressNegative: { func: () => onFinish(EVT_ACTION.FEATURE_INTRO_DISMISS_CLICKED) },
});
