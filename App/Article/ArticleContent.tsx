import { memo, useCallback, useMemo, useRef, useState } from 'react';
import { useCommentRows } from '@/Comments/views';
import { createVisibilityTracker } from '@/Lists';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { getSingleArticleDestination, ListItemPressType } from '@/News';
import { getCustomParams } from '@/Player';
import type { ReadingTracking, TextRow } from '@/Reading/views';
import { useDispatch } from '@/Store/hooks';
import { FloatingArticleReactions, useHasReactions } from './ArticleReactions';
import { ArticleActions } from './ArticleRedux';
import { articleRows, type PageContent } from './articleRows';
import { TurnedTextPage } from './TurnedTextPage';

type Props = Omit<PageContent, 'hasReactions' | 'visibility' | 'comments' | 'onPressRelated'>;

/** An article from its picture down to the related ones. */
export const ArticleContent = memo((props: Props) => {
  const { article, related, isWhole, reports, onLoad } = props;
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const [visibility] = useState(createVisibilityTracker);

  const { articleId } = article;
  const onPressRelated = useCallback<PageContent['onPressRelated']>(
    (at, target) => {
      const isImage = target === ListItemPressType.Image;
      reports.related(isImage ? 'pressRelatedImage' : 'pressRelatedText', article, related, at);
      const next = related[at]?.data;
      if (next) navigate(...getSingleArticleDestination(next));
    },
    [article, related, reports, navigate],
  );
  const hasReactions = useHasReactions(article);
  const { key } = useScreen();
  const comments = useCommentRows(key, isWhole ? article : undefined);
  // `memo` gives the same props until one of them changes.
  const rows = useMemo(
    () =>
      articleRows({ ...props, hasReactions, visibility, comments: comments.rows, onPressRelated }),
    [props, hasReactions, visibility, comments.rows, onPressRelated],
  );

  const isRelatedAsked = useRef(false);
  const [areReactionsReached, setReactionsReached] = useState(false);
  const follow = (lowest: number, shown: readonly TextRow[]) => {
    setReactionsReached(lowest >= shown.findIndex(({ section }) => section === 'reactions'));
    if (!isWhole || isRelatedAsked.current || lowest < relatedWantedAt(shown)) return;
    isRelatedAsked.current = true;
    dispatch(ArticleActions.relatedArticleRequest(articleId));
  };
  const refresh = () => {
    isRelatedAsked.current = false;
    onLoad();
    comments.reload();
  };
  const readingReports = useMemo<ReadingTracking>(
    () => ({
      link: (target_url) => reports.report('link', article, { target_url }),
      reach({ section, index: at }) {
        if (section === 'related') reports.related('reachRelated', article, related, at);
        if (section === 'block') {
          const total_block = article.blocks?.length ?? 0;
          reports.report('reachBlock', article, { block_id: at + 1, total_block });
        }
      },
      reachEnd: () => reports.reachShortCut(article),
      backToListing: () => reports.report('backToListing', article, {}),
    }),
    [article, related, reports],
  );
  const { mainCategoryId, videoChannelId, video } = article;
  const videoId = video?.videoId;
  const videoParams = useMemo(
    () => getCustomParams({ articleId, channelId: mainCategoryId, videoChannelId, videoId }),
    [articleId, mainCategoryId, videoChannelId, videoId],
  );
  return (
    <TurnedTextPage
      articleId={articleId}
      videoParams={videoParams}
      rows={rows}
      visibility={visibility}
      reports={readingReports}
      onRefresh={refresh}
      onVisibleRowsChange={follow}
    >
      {hasReactions && isWhole && !areReactionsReached && (
        <FloatingArticleReactions article={article} reports={reports} />
      )}
    </TurnedTextPage>
  );
});

/** With this row in sight the related articles are asked for: on a long page the reader is on his way down. */
function relatedWantedAt(rows: readonly TextRow[]) {
  const sections = new Set(rows.map(({ section }) => section)).size;
  if (sections <= 3) return 0;
  return sections <= 6 ? 3 : 5;
}
