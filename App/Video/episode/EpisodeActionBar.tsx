import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useScreen } from '@/Navigation/useNavigation';
import { getArticleShareInfo } from '@/News';
import { useSelector } from '@/Store/hooks';
import { type Episode, ottCommentArticleOf } from './Episode';

/** Below an episode: the reader comments on it or passes it on. */
export function EpisodeActionBar({ episode }: { episode: Episode }) {
  const { key } = useScreen();
  const bar = useCommentBar(key, ottCommentArticleOf(episode));
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  return (
    <DetailActionBar
      article={episode}
      shared={getArticleShareInfo(episode, sponsorMessage, webHost)}
      {...bar}
      testIdScreenName="videoDetail"
    />
  );
}
