/*
 * Builds the rows of one article page and hands them to the pager's text page, together with the
 * handlers for scrolling, refreshing and tracking. Scrolling drives two things: it hides the
 * floating reactions once the reaction row is reached, and it requests the related articles when
 * the reader gets far enough. The visibility tracker is shared by the rows and the page.
 */
import { memo, useCallback, useMemo, useRef, useState } from 'react';
import { useCommentRows } from '@/Comments/views';
import { createVisibilityTracker } from '@/Lists';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { getSingleArticleDestination, ListItemPressType } from '@/News';
import { getVideoTrackingParams } from '@/Player';
import type { ReadingTracking, TextRow } from '@/Reading/views';
import { useDispatch } from '@/Store/hooks';
import { FloatingArticleReactions, useIsReactionEnabled } from './ArticleReactions';
import { ArticleActions } from './ArticleRedux';
import { buildArticleRows, type PageContent } from './articleRows';
import { TextPageInPager } from './TextPageInPager';

/**
 * The omitted fields are not props because the component creates them itself before it calls
 * `buildArticleRows`.
 */
type Props = Omit<PageContent, 'hasReactions' | 'visibility' | 'comments' | 'onPressRelated'>;

/** An article, from its main image to its related articles. */
export const ArticleContent = memo((props: Props) => {
  const { article, related, isBodyShown, tracking, onLoad } = props;
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  // The function is passed without calling it, so React creates one tracker per mounted page and
  // keeps it across renders. A new tracker on each render would also rebuild all rows.
  const [visibility] = useState(createVisibilityTracker);

  const { articleId } = article;
  const onPressRelated = useCallback<PageContent['onPressRelated']>(
    (index, target) => {
      const isImage = target === ListItemPressType.Image;
      tracking.reportRelated(
        isImage ? 'pressRelatedImage' : 'pressRelatedText',
        article,
        related,
        index,
      );
      // The press is reported even if there is no article at this index. Only the navigation is
      // skipped.
      const next = related[index]?.data;
      if (next) navigate(...getSingleArticleDestination(next));
    },
    [article, related, tracking, navigate],
  );
  const hasReactions = useIsReactionEnabled(article);
  const { key } = useScreen();
  const comments = useCommentRows(key, isBodyShown ? article : undefined);
  // `memo` keeps the `props` object until a prop changes, so `props` can be a dependency.
  const rows = useMemo(
    () =>
      buildArticleRows({
        ...props,
        hasReactions,
        visibility,
        comments: comments.rows,
        onPressRelated,
      }),
    [props, hasReactions, visibility, comments.rows, onPressRelated],
  );

  // A ref, because changing it needs no new render. It limits the page to one request until
  // `refresh` resets it.
  const isRelatedRequested = useRef(false);
  const [isReactionBarReached, setIsReactionBarReached] = useState(false);
  const handleScroll = (lastVisible: number, shownRows: readonly TextRow[]) => {
    // Without a reactions row, `findIndex` returns -1. Any visible row then counts as past it, and
    // the floating reactions stay hidden.
    setIsReactionBarReached(
      lastVisible >= shownRows.findIndex(({ section }) => section === 'reactions'),
    );
    if (
      !isBodyShown ||
      isRelatedRequested.current ||
      lastVisible < getRelatedArticlesFetchIndex(shownRows)
    )
      return;
    isRelatedRequested.current = true;
    dispatch(ArticleActions.relatedArticleRequest(articleId));
  };
  const refresh = () => {
    // Reset so that scrolling after a refresh can request the related articles again.
    isRelatedRequested.current = false;
    onLoad();
    comments.reload();
  };
  const readingTracking = useMemo<ReadingTracking>(
    () => ({
      link: (target_url) => tracking.report('link', article, { target_url }),
      reach({ section, index: at }) {
        if (section === 'related') tracking.reportRelated('reachRelated', article, related, at);
        if (section === 'block') {
          // Block numbers in reports start at 1: the block at index 0 of 12 is sent as `block_id`
          // 1 with `total_block` 12.
          const total_block = article.blocks?.length ?? 0;
          tracking.report('reachBlock', article, { block_id: at + 1, total_block });
        }
      },
      reachEnd: () => tracking.reachShortCut(article),
      backToListing: () => tracking.report('backToListing', article, {}),
    }),
    [article, related, tracking],
  );
  const { mainCategoryId, videoChannelId, video } = article;
  const videoId = video?.videoId;
  // Depends on the single IDs rather than on `article`, so a new article object with the same IDs
  // keeps the same `videoParams` object.
  const videoParams = useMemo(
    () => getVideoTrackingParams({ articleId, channelId: mainCategoryId, videoChannelId, videoId }),
    [articleId, mainCategoryId, videoChannelId, videoId],
  );
  return (
    <TextPageInPager
      articleId={articleId}
      videoParams={videoParams}
      rows={rows}
      visibility={visibility}
      tracking={readingTracking}
      onRefresh={refresh}
      onVisibleRowsChange={handleScroll}
    >
      {hasReactions && isBodyShown && !isReactionBarReached && (
        <FloatingArticleReactions article={article} tracking={tracking} />
      )}
    </TextPageInPager>
  );
});

/** Returns the index of the row that triggers the request for related articles when the row becomes visible. */
function getRelatedArticlesFetchIndex(rows: readonly TextRow[]) {
  // Counts distinct sections, not rows: one header and ten blocks make 2 sections, so the request
  // starts at row 0. With 5 sections it starts at row 3, and with 7 at row 5.
  const sections = new Set(rows.map(({ section }) => section)).size;
  if (sections <= 3) return 0;
  return sections <= 6 ? 3 : 5;
}
