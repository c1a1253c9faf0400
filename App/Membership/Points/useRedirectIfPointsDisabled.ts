import { useEffect } from 'react';
import { appConfigStateSelector } from '@/Backend/AppConfigSelectors';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useDispatch, useSelector } from '@/Store/hooks';

/** Time to wait for the app config, in milliseconds. The config may still be loading if a link has opened the app. */
const CONFIG_TIMEOUT = 10_000;

/** Returns whether the point system is enabled. If not, redirects to the home screen. */
export function useRedirectIfPointsDisabled(): boolean {
  const dispatch = useDispatch();
  const isFocused = useIsScreenFocused();
  const isEnabled = useSelector(({ app }) => app.appConfig.isPointSystemEnable === true);
  const isConfigured = useSelector((state) => appConfigStateSelector(state) === 'SUCCESS');

  useEffect(() => {
    // Don't redirect while another screen covers this screen, because the user may be paying there.
    if (isEnabled || !isFocused) return;
    const timer = setTimeout(() => dispatch(navigate('Main')), isConfigured ? 0 : CONFIG_TIMEOUT);
    return () => clearTimeout(timer);
  }, [isEnabled, isFocused, isConfigured, dispatch]);
  return isEnabled;
}
