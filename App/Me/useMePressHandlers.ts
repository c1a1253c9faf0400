/*
 * Supplies the Me screen and its header with press handlers made by composition. `withTracking`
 * sends an event and then runs the handler; `ifSignedIn` checks the session and otherwise leads to
 * `Auth`. Neither does its work until the press, so creating the handlers on each render has no
 * side effects.
 */
import { hasSsoSession } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';

/** The press handlers of the Me tab. They track every tap, even if the user has to sign in first. */
export function useMePressHandlers() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();

  const withTracking = (eventName: string, onPress: () => void) => () => {
    Tracker.fire(eventName);
    onPress();
  };
  const openAuth = () => navigate('Auth', {});
  const openLogin = withTracking(EVT_TRACK_NAME.LOGIN, openAuth);
  // Reads `auth` at the press and not at render, so a handler made before a sign-in still takes
  // the right branch afterwards.
  const ifSignedIn = (onPress: () => void, otherwise = openLogin) => {
    return () => (hasSsoSession(getState().auth) ? onPress() : otherwise());
  };
  // Also runs inside `pressAvatar`, so a signed-in avatar press sends `AVATER` and then `PROFILE`.
  // Signed out, it uses `openAuth` instead of the default, which keeps `LOGIN` from being sent as
  // well.
  const openProfile = withTracking(
    EVT_TRACK_NAME.PROFILE,
    ifSignedIn(() => navigate('Profile')),
  );

  return {
    openLogin,
    openProfile,
    pressAvatar: withTracking(EVT_TRACK_NAME.AVATER, ifSignedIn(openProfile, openAuth)),
    openBookmarks: withTracking(
      EVT_TRACK_NAME.BOOKMARK,
      ifSignedIn(() => navigate('Bookmark')),
    ),
    openFollows: withTracking(
      EVT_TRACK_NAME.FOLLOW,
      ifSignedIn(() => navigate('Follow')),
    ),
    openFans: withTracking(
      EVT_TRACK_NAME.FAN,
      ifSignedIn(() => navigate('Fan')),
    ),
    openSettings: withTracking(EVT_TRACK_NAME.SETTING, () => {
      if (getState().language.isRedDotAccountSettingEnabled) {
        dispatch(LanguageActions.setRedDotAccountSettingUnable());
      }
      navigate('Setting');
    }),
    openAbout: withTracking(EVT_TRACK_NAME.ABOUT_US, () => navigate('About')),
  };
}
