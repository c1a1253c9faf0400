import { useEffect, useState } from 'react';
import { appConfigStateSelector } from '@/Backend/AppConfigSelectors';
import { navigate } from '@/Navigation/actions';
import { useDispatch, useSelector } from '@/Store/hooks';

/** How long a link that starts the app waits for its first configuration. */
const PATIENCE = 10_000;

/**
 * Whether the publisher has switched the points on. A screen asks when it opens, and closes when he has not;
 * one that is in use stays.
 */
export function usePointSystem(): boolean {
  const dispatch = useDispatch();
  const isEnabled = useSelector(({ app }) => app.appConfig.isPointSystemEnable === true);
  const isConfigured = useSelector((state) => appConfigStateSelector(state) === 'SUCCESS');
  const [isOpen, setOpen] = useState(isEnabled);
  if (isEnabled && !isOpen) setOpen(true);

  useEffect(() => {
    if (isOpen) return;
    const timer = setTimeout(() => dispatch(navigate('Main')), isConfigured ? 0 : PATIENCE);
    return () => clearTimeout(timer);
  }, [isOpen, isConfigured, dispatch]);
  return isOpen;
}
