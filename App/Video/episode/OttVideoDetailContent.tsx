/*
 * Assembles the rows of an episode's screen and hands them to TextPage. The episode yields the
 * article for comments, whose rows are loaded under the screen's key and then merged with the
 * episode's own rows. Memoized values keep their identity between renders, so the rows are rebuilt
 * when the episode, tab, tracking or comment rows change.
 */
import { useMemo, useState } from 'react';
import { useCommentRows } from '@/Comments/views';
import { createVisibilityTracker } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { getVideoTrackingParams } from '@/Player';
import { noTracking, TextPage } from '@/Reading/views';
import type { OttTab } from '../programme';
import { type Episode, getArticleForComments } from './Episode';
import type { EpisodeTracking } from './EpisodeTracking';
import { buildEpisodeRows } from './episodeRows';
import { SectionHeaderImage } from './SectionHeaderImage';

type Props = { episode: Episode; tab: OttTab; tracking: EpisodeTracking; onRefresh: () => void };

/** The content of an episode's screen: the video, its text, the comments and the related episodes. */
export function OttVideoDetailContent({ episode, tab, tracking, onRefresh }: Props) {
  const { key } = useScreen();
  // The function is passed, not called, so React creates one tracker on the first render and keeps
  // it.
  const [visibility] = useState(createVisibilityTracker);
  const commentArticle = getArticleForComments(episode);
  // The tab's image wins; the episode's image fills in if the tab has none.
  const headerImage = tab.sectionCommentHeader || episode.sectionCommentHeader;
  const header = useMemo(
    () => <SectionHeaderImage uri={headerImage} label="comment" />,
    [headerImage],
  );
  const comments = useCommentRows(key, commentArticle, { header, shouldLikeAfterSignIn: true });
  const rows = useMemo(
    () => buildEpisodeRows({ episode, tab, tracking, comments: comments.rows }),
    [episode, tab, tracking, comments.rows],
  );
  const videoParams = useMemo(
    () =>
      getVideoTrackingParams({
        ...episode,
        channelId: episode.mainCategoryId,
        videoId: episode.video?.videoId,
      }),
    [episode],
  );
  return (
    <TextPage
      articleId={episode.articleId}
      threadId={commentArticle?.articleId ?? ''}
      videoParams={videoParams}
      rows={rows}
      visibility={visibility}
      tracking={noTracking}
      onRefresh={() => {
        // The episode and its comments are separate requests, so a refresh has to start both.
        onRefresh();
        comments.reload();
      }}
    />
  );
}
