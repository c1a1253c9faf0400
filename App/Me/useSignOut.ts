import { AuthActions, isGuest } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useActionSheet } from '@/Components/useActionSheet';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useTranslate } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';

/** Asks before it signs out; nothing while nobody is there to leave. Without its reader the screen closes. */
export function useSignOut(): (() => void) | undefined {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const isSeen = useIsScreenFocused();
  const isReaderHere = !useSelector(isGuest);
  const showActionSheet = useActionSheet();

  useOnChangeToTrue(!isReaderHere, () => {
    Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.LOGOUT);
    // A sign-in can end by itself, while the reader is in an article that he has opened since.
    if (isSeen) dispatch(back(key));
  });

  if (!isReaderHere) return;
  return () => {
    showActionSheet(
      {
        title: t('logoutQuestion'),
        options: [t('confirm'), t('cancel')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      (chosen) => chosen === 0 && dispatch(AuthActions.signOut()),
    );
    Tracker.trackEvent(EVT_CATEGORY.SETTING, EVT_ACTION.TAP_LOGOUT, {
      gaLabel: null,
      ga: EVT_ACTION.TAP_LOGOUT,
    });
  };
}
