/*
 * Builds the tap handlers of the Me tab from two wrappers: `tap` reports a name and then acts, and
 * `whenSignedIn` chooses between an action and a way to sign in. Because `tap` is the outer one, a
 * tap is reported before the sign-in check.
 */
import { isSignedOn } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME as Taps } from '@/Analytics/trackingTables';
import { LanguageActions } from '@/I18n/LanguageRedux';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';

/** Where the Me tab leads. Each tap is reported, also that of a reader who has to sign in first. */
export function useMeTaps() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();

  const tap = (name: string, act: () => void) => () => {
    Tracker.fire(name);
    act();
  };
  const signIn = () => navigate('Auth', {});
  const login = tap(Taps.LOGIN, signIn);
  // Without `otherwise`, a signed-out tap is reported under two names: a tap on bookmarks fires
  // `BOOKMARK`, then `LOGIN`, and opens `Auth`.
  const whenSignedIn = (act: () => void, otherwise = login) => {
    return () => (isSignedOn(getState().auth) ? act() : otherwise());
  };
  const profile = tap(
    Taps.PROFILE,
    whenSignedIn(() => navigate('Profile')),
  );

  return {
    login,
    profile,
    avatar: tap(Taps.AVATER, whenSignedIn(profile, signIn)),
    bookmarks: tap(
      Taps.BOOKMARK,
      whenSignedIn(() => navigate('Bookmark')),
    ),
    follows: tap(
      Taps.FOLLOW,
      whenSignedIn(() => navigate('Follow')),
    ),
    fans: tap(
      Taps.FAN,
      whenSignedIn(() => navigate('Fan')),
    ),
    settings: tap(Taps.SETTING, () => {
      // Checked at the tap, so the action is dispatched only while the dot is on.
      if (getState().language.isRedDotAccountSettingEnabled) {
        dispatch(LanguageActions.setRedDotAccountSettingUnable());
      }
      navigate('Setting');
    }),
    about: tap(Taps.ABOUT_US, () => navigate('About')),
  };
}
