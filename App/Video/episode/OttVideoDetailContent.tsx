import { useMemo, useState } from 'react';
import { useCommentRows } from '@/Comments/views';
import { createVisibilityTracker } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { getVideoParams } from '@/Player';
import { noTracking, TextPage } from '@/Reading/views';
import type { OttTab } from '../programme';
import { type Episode, getEpisodeCommentArticle } from './Episode';
import type { EpisodeTracking } from './EpisodeTracking';
import { buildEpisodeRows } from './episodeRows';
import { SectionHeaderImage } from './SectionHeaderImage';

type Props = { episode: Episode; tab: OttTab; reports: EpisodeTracking; onRefresh: () => void };

/** An episode, from its video to the related episodes. */
export function OttVideoDetailContent({ episode, tab, reports, onRefresh }: Props) {
  const { key } = useScreen();
  const [visibility] = useState(createVisibilityTracker);
  const commentArticle = getEpisodeCommentArticle(episode);
  const headerImage = tab.sectionCommentHeader || episode.sectionCommentHeader;
  const header = useMemo(
    () => <SectionHeaderImage uri={headerImage} label="comment" />,
    [headerImage],
  );
  const comments = useCommentRows(key, commentArticle, { header, likesAfterSignIn: true });
  const rows = useMemo(
    () => buildEpisodeRows({ episode, tab, reports, comments: comments.rows }),
    [episode, tab, reports, comments.rows],
  );
  const videoParams = useMemo(
    () =>
      getVideoParams({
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
      reports={noTracking}
      onRefresh={() => {
        onRefresh();
        comments.reload();
      }}
    />
  );
}
