import { useCallback, useEffect, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

/** In milliseconds: the publisher's configuration, by which programmes are on, may still be on its way. */
const PATIENCE = 10_000;

/** An episode, asked for when the reader comes to it, as far as it has come. */
export function useEpisode(articleId: string) {
  const dispatch = useDispatch();
  const {
    episode,
    fetching = false,
    error = null,
    isServerError = false,
  } = useSelector(({ ott }) => ott.videoDetail.get(articleId)) ?? {};
  const load = useCallback(() => {
    dispatch(OttVideoDetailActions.getOttVideoDetailRequest(articleId));
  }, [dispatch, articleId]);

  const isEnabled = useSelector(({ app }) => app.appConfig.video?.ott?.isTabEnabled === true);
  const [hasWaited, setHasWaited] = useState(false);
  const isDue = isEnabled || hasWaited;
  useEffect(() => {
    if (isDue) return load();
    const timer = setTimeout(setHasWaited, PATIENCE, true);
    return () => clearTimeout(timer);
  }, [isDue, load]);
  return { episode, fetching, error, isServerError, load };
}
