import { useEffect, useState } from 'react';
import { accountIdSelector } from '@/Account';
import { back } from '@/Navigation/actions';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';

/**
 * For screens that hold what one member wants or has done: whether he has stayed. When he has left, the screen
 * closes, also when he has come back meanwhile: what had gone out for him would go out again.
 */
export function useOwner(): boolean {
  const { key } = useScreen();
  const dispatch = useDispatch();
  const isSeen = useIsScreenSeen();
  const accountId = useSelector(accountIdSelector);
  const [owner] = useState(accountId);
  const [isHere, setHere] = useState(true);
  if (isHere && accountId !== owner) setHere(false);
  useEffect(() => {
    if (!isHere && isSeen) dispatch(back(key));
  }, [isHere, isSeen, key, dispatch]);
  return isHere;
}
