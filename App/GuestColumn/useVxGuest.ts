import { useCallback, useEffect } from 'react';
import { isStale } from '@/Reading';
import { useLastCachedText } from '@/Reading/views';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { VxGuestActions } from './VxGuestRedux';

/** A post as far as it has come, and what fetches it anew. A link may tell of news in it; its text may be late. */
export function useVxGuest(articleId: string, isFromLink: boolean) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const post = useLastCachedText(useSelector(({ vxGuest }) => vxGuest.get(articleId)?.detail));
  const error = useSelector(({ vxGuest }) => vxGuest.get(articleId)?.error ?? null);
  const load = useCallback(
    () => dispatch(VxGuestActions.vxguestRequest(articleId)),
    [dispatch, articleId],
  );
  useEffect(() => {
    const held = getState().vxGuest.get(articleId);
    if (held?.fetching) return;
    if (!held?.detail?.hasDetail || isFromLink || isStale(held)) load();
  }, [getState, articleId, isFromLink, load]);
  return { post, error, load };
}
