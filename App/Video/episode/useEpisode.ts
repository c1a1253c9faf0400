import { useCallback, useEffect, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

/** In milliseconds. The episode waits this long for the app config, then loads without it. */
const CONFIG_TIMEOUT = 10_000;

/** Fetches an episode when its screen opens. */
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
  const [isTimedOut, setIsTimedOut] = useState(false);
  const shouldLoad = isEnabled || isTimedOut;
  useEffect(() => {
    if (shouldLoad) return load();
    const timer = setTimeout(setIsTimedOut, CONFIG_TIMEOUT, true);
    return () => clearTimeout(timer);
  }, [shouldLoad, load]);
  return { episode, fetching, error, isServerError, load };
}
