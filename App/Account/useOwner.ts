import { useEffect, useState } from 'react';
import type { SignIn } from '@/Backend/memberSlots';
import { back } from '@/Navigation/actions';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { holderOf } from './holderOf';

/**
 * For screens that hold what one reader wants or has done: whether he has stayed. When he has left, the screen
 * closes, also when he has come back meanwhile: what had gone out for him would go out again. Who signs in on
 * the way is the first owner.
 */
export function useOwner(signIn: SignIn): boolean {
  const { key } = useScreen();
  const dispatch = useDispatch();
  const isSeen = useIsScreenSeen();
  const holder = useSelector((state) => holderOf(signIn, state));
  const [owner, setOwner] = useState(holder);
  const [isHere, setHere] = useState(true);
  if (owner === null && holder !== null) setOwner(holder);
  if (isHere && owner !== null && holder !== owner) setHere(false);
  useEffect(() => {
    if (!isHere && isSeen) dispatch(back(key));
  }, [isHere, isSeen, key, dispatch]);
  return isHere;
}
