import { useEffect, useState } from 'react';
import type { SignIn } from '@/Backend/accountSlot';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { getAccountIdOrToken } from './getAccountIdOrToken';

/**
 * Closes the screen when its owner signs out. The owner is the first user who is signed in while the screen is open.
 *
 * Returns false after the owner has signed out. Hide the screen's content then.
 */
export function useCloseScreenAfterSignOut(signIn: SignIn): boolean {
  const { key } = useScreen();
  const dispatch = useDispatch();
  const currentUser = useSelector((state) => getAccountIdOrToken(signIn, state));
  const [owner, setOwner] = useState(currentUser);
  const [isOwner, setIsOwner] = useState(true);
  if (owner === null && currentUser !== null) setOwner(currentUser);
  // Don't reset `isOwner` if the owner signs in again: the content would mount again and could repeat its request.
  if (isOwner && owner !== null && currentUser !== owner) setIsOwner(false);
  useEffect(() => {
    if (!isOwner) dispatch(NavigationActions.closeWhenFocused(key));
  }, [isOwner, key, dispatch]);
  return isOwner;
}
