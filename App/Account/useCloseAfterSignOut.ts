import { useEffect, useState } from 'react';
import type { SignIn } from '@/Backend/accountSlot';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { getSessionUserId } from './getSessionUserId';

/**
 * For screens with one user's data. Closes the screen when that user signs out, and returns false from then on. The
 * screen also closes if the same user signs in again, otherwise the screen could send a request twice. If a guest opens
 * the screen, the first user to sign in becomes its owner.
 */
export function useCloseAfterSignOut(signIn: SignIn): boolean {
  const { key } = useScreen();
  const dispatch = useDispatch();
  const currentUser = useSelector((state) => getSessionUserId(signIn, state));
  const [owner, setOwner] = useState(currentUser);
  const [isOwner, setIsOwner] = useState(true);
  if (owner === null && currentUser !== null) setOwner(currentUser);
  if (isOwner && owner !== null && currentUser !== owner) setIsOwner(false);
  useEffect(() => {
    if (!isOwner) dispatch(NavigationActions.closeWhenFocused(key));
  }, [isOwner, key, dispatch]);
  return isOwner;
}
