import { useEffect, useState } from 'react';
import type { SignIn } from '@/Backend/accountSlot';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { getSignInOwner } from './getSignInOwner';

/**
 * For screens that hold what one reader wants or has done: whether he has stayed. When he has left, the screen
 * closes, also when he has come back meanwhile: what had gone out for him would go out again. Who signs in on
 * the way is the first owner.
 */
export function useCloseAfterSignOut(signIn: SignIn): boolean {
  const { key } = useScreen();
  const dispatch = useDispatch();
  const holder = useSelector((state) => getSignInOwner(signIn, state));
  const [owner, setOwner] = useState(holder);
  const [isHere, setHere] = useState(true);
  if (owner === null && holder !== null) setOwner(holder);
  if (isHere && owner !== null && holder !== owner) setHere(false);
  useEffect(() => {
    if (!isHere) dispatch(NavigationActions.closeWhenFocused(key));
  }, [isHere, key, dispatch]);
  return isHere;
}
