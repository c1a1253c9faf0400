import { useCallback, useEffect } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { OttVideoDetailActions } from './OttVideoDetailRedux';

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

  // Off until the publisher's configuration has come.
  const isEnabled = useSelector(({ app }) => app.appConfig.video?.ott?.isTabEnabled === true);
  useEffect(() => {
    if (isEnabled) load();
  }, [isEnabled, load]);
  return { episode, fetching, error, isServerError, load };
}
