import { useCallback, useEffect, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

/** An episode, asked for when the reader comes to it, as far as it has come. */
export function useEpisode(articleId: string) {
  const dispatch = useDispatch();
  const { episode, fetching, error, isServerError } =
    useSelector(({ ott }) => ott.videoDetail.get(articleId)) ?? {};
  const load = useCallback(() => {
    dispatch(OttVideoDetailActions.getOttVideoDetailRequest(articleId));
  }, [dispatch, articleId]);

  // Off until the publisher's configuration has come.
  const isEnabled = useSelector(({ app }) => app.appConfig.video?.ott?.isTabEnabled === true);
  useEffect(() => {
    if (isEnabled) load();
  }, [isEnabled, load]);

  const [isRefreshing, setRefreshing] = useState(false);
  if (isRefreshing && !fetching) setRefreshing(false);
  /** Asks anew. The page begins afresh with the answer. */
  const refresh = () => {
    load();
    setRefreshing(true);
  };
  return {
    episode,
    isServerError,
    isRefreshing,
    hasFailed: !episode && typeof error === 'string',
    load,
    refresh,
  };
}
