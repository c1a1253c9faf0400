/*
 * Joins the comment bar of the current screen with the share data of the episode. The bar gets no
 * article, and so nothing to comment on, if the episode lacks an article ID or comment data.
 */
import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useScreen } from '@/Navigation/useNavigation';
import { useArticleShareInfo } from '@/News';
import { type Episode, getArticleForComments } from './Episode';

/** Lets the user comment on or share an episode. */
export function EpisodeActionBar({ episode }: { episode: Episode }) {
  const { key } = useScreen();
  const bar = useCommentBar(key, getArticleForComments(episode));
  return (
    <DetailActionBar
      article={episode}
      shared={useArticleShareInfo(episode)}
      {...bar}
      testIdScreenName="videoDetail"
    />
  );
}
