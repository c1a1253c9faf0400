import { useEffect } from 'react';
import { appConfigStateSelector } from '@/Backend/AppConfigSelectors';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useDispatch, useSelector } from '@/Store/hooks';

/** How long a link that starts the app waits for its first configuration. */
const CONFIG_TIMEOUT = 10_000;

/**
 * Whether the publisher has switched the points on. A screen closes when he has not; that may be known only
 * after a link has opened it. Who pays or scans over it meanwhile comes to an end with that first.
 */
export function useRequirePointSystem(): boolean {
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
