import { type ReactElement, useMemo, useRef } from 'react';
import type { FlatListInstance } from 'react-native';
import { BlockHostProvider } from '@/Blocks';
import { useCommentRows, useScrollToComments } from '@/Comments';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useScreen } from '@/Navigation/useNavigation';
import type { OttTab } from '../programme';
import { type Episode, ottCommentArticleOf } from './Episode';
import type { EpisodeReports } from './episodeReports';
import { episodeRows } from './episodeRows';
import { RelatedEpisodes } from './RelatedEpisodes';
import { SectionPicture } from './SectionPicture';

type Props = {
  episode: Episode;
  tab: OttTab;
  reports: EpisodeReports;
  onRefresh: () => void;
};

/** An episode from its film down to the related ones. */
export function OttVideoDetailContent({ episode, tab, reports, onRefresh }: Props) {
  const { key, params } = useScreen<'VideoDetail'>();
  const isSeen = useIsScreenSeen();
  const thread = ottCommentArticleOf(episode);
  const picture = tab.sectionCommentHeader || episode.sectionCommentHeader;
  const header = useMemo(() => <SectionPicture uri={picture} label="comment" />, [picture]);
  const comments = useCommentRows(key, thread, { header, likesAfterSignIn: true });
  const rows = useMemo(
    () => [
      ...episodeRows({ episode, tab, reports }),
      ...comments.rows,
      ...(episode.sectionRecommendation.length > 0
        ? [<RelatedEpisodes key="related" {...{ episode, tab, reports }} />]
        : []),
    ],
    [episode, tab, reports, comments.rows],
  );

  const list = useRef<FlatListInstance>(null);
  const scrolling = useScrollToComments({
    screenKey: key,
    articleId: thread?.articleId ?? '',
    list,
    first: comments.rows[0] ? rows.indexOf(comments.rows[0]) : -1,
    isSeen,
    isWantedAtFirst: params?.isScrollToCommentSection,
  });
  const host = useMemo(() => ({ isSeen }), [isSeen]);
  return (
    <BlockHostProvider value={host}>
      <List
        ref={list}
        {...scrolling}
        data={rows}
        renderItem={renderRow}
        keyExtractor={keyOf}
        // Who writes a comment answers or likes another with one tap.
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullRefresh refreshing={false} onRefresh={onRefresh} />}
      />
    </BlockHostProvider>
  );
}

const renderRow = ({ item }: { item: ReactElement }) => item;
const keyOf = ({ key }: ReactElement, at: number) => key ?? String(at);
