import { useCallback, useEffect, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

/** In milliseconds: the publisher's configuration, by which programmes are on, may still be on its way. */
const CONFIG_TIMEOUT = 10_000;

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
  const [isTimedOut, setIsTimedOut] = useState(false);
  const shouldLoad = isEnabled || isTimedOut;
  useEffect(() => {
    if (shouldLoad) return load();
    const timer = setTimeout(setIsTimedOut, CONFIG_TIMEOUT, true);
    return () => clearTimeout(timer);
  }, [shouldLoad, load]);
  return { episode, fetching, error, isServerError, load };
}
