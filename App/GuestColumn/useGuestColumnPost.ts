import { useCallback, useEffect } from 'react';
import { isTextStale } from '@/Reading';
import { useLastCachedText } from '@/Reading/views';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { VxGuestActions } from './VxGuestRedux';

/** Fetches the post if it is outdated or has no text. Always fetches posts opened by a link: they may have changed. */
export function useGuestColumnPost(articleId: string, isFromLink: boolean) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const post = useLastCachedText(useSelector(({ vxGuest }) => vxGuest.get(articleId)?.detail));
  const error = useSelector(({ vxGuest }) => vxGuest.get(articleId)?.error ?? null);
  const load = useCallback(
    () => dispatch(VxGuestActions.vxguestRequest(articleId)),
    [dispatch, articleId],
  );
  useEffect(() => {
    const stored = getState().vxGuest.get(articleId);
    if (stored?.fetching) return;
    if (!stored?.detail?.hasDetail || isFromLink || isTextStale(stored)) load();
  }, [getState, articleId, isFromLink, load]);
  return { post, error, load };
}
