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

/**
 * Returns a function that signs out after a confirmation, or undefined for guests. Closes the screen after the
 * sign-out.
 */
export function useSignOut(): (() => void) | undefined {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const isFocused = useIsScreenFocused();
  const isSignedIn = !useSelector(isGuest);
  const showActionSheet = useActionSheet();

  useOnChangeToTrue(!isSignedIn, () => {
    Tracker.trackEvent(EVT_CATEGORY.SESSION, EVT_ACTION.LOGOUT);
    // If another screen covers this one when the session expires, `back` would also close the covering screen.
    if (isFocused) dispatch(back(key));
  });

  if (!isSignedIn) return;
  return () => {
    showActionSheet(
      {
        title: t('logoutQuestion'),
        options: [t('confirm'), t('cancel')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      (index) => index === 0 && dispatch(AuthActions.signOut()),
    );
    Tracker.trackEvent(EVT_CATEGORY.SETTING, EVT_ACTION.TAP_LOGOUT, {
      gaLabel: null,
      ga: EVT_ACTION.TAP_LOGOUT,
    });
  };
}
