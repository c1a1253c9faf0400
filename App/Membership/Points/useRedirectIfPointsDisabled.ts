import { useEffect } from 'react';
import { appConfigStateSelector } from '@/Backend/AppConfigSelectors';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useDispatch, useSelector } from '@/Store/hooks';

/**
 * How long to wait for the app config before redirecting the user to the home screen, in milliseconds. If a link has
 * launched the app, the config may still be loading.
 */
const CONFIG_TIMEOUT = 10_000;

/**
 * Returns whether the app config has enabled the point system. If not, redirects to the home screen. Doesn't redirect
 * while another screen covers this screen, because the user may be paying there.
 */
export function useRedirectIfPointsDisabled(): boolean {
  const dispatch = useDispatch();
  const isFocused = useIsScreenFocused();
  const isEnabled = useSelector(({ app }) => app.appConfig.isPointSystemEnable === true);
  const isConfigured = useSelector((state) => appConfigStateSelector(state) === 'SUCCESS');

  useEffect(() => {
    if (isEnabled || !isFocused) return;
    const timer = setTimeout(() => dispatch(navigate('Main')), isConfigured ? 0 : CONFIG_TIMEOUT);
    return () => clearTimeout(timer);
  }, [isEnabled, isFocused, isConfigured, dispatch]);
  return isEnabled;
}
