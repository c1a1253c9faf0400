/*
 * Combines a loaded post and its comments into the rows of a `TextPage` and translates what
 * happens on that page into analytics events and navigation. Comments use the post in its
 * converted article form, while reactions and tracking take the post itself. A refresh reloads
 * both the post and the comments.
 */
import { useCallback, useMemo, useState } from 'react';
import { FloatingArticleReactions, useIsReactionEnabled } from '@/Article/views';
import { useCommentRows } from '@/Comments/views';
import { createVisibilityTracker } from '@/Lists';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { type ReadingTracking, TextPage } from '@/Reading/views';
import type { GuestColumnTracking } from './GuestColumnTracking';
import { convertPostToArticle, type VxGuestDetail } from './VxGuestDetail';
import { buildVxGuestRows } from './vxGuestRows';

type Props = {
  post: VxGuestDetail;
  tracking: GuestColumnTracking;
  onLoad: () => void;
};

/** A post, from its title to its comments. */
export function VxGuestContentList({ post, tracking, onLoad }: Props) {
  const { key } = useScreen();
  const commentArticle = convertPostToArticle(post);
  const comments = useCommentRows(key, commentArticle);
  // Depends on `comments.rows` and not on the whole `comments` object, so that other changes in
  // that object don't rebuild the rows.
  const rows = useMemo(
    () => buildVxGuestRows({ post, comments: comments.rows }),
    [post, comments.rows],
  );
  const hasReactions = useIsReactionEnabled(post);
  // Passes the function itself to `useState`, which calls it for the first render only. The page
  // thus keeps one tracker while it is mounted.
  const [visibility] = useState(createVisibilityTracker);
  const { blocks } = post;
  const readingTracking = useMemo<ReadingTracking>(
    () => ({
      link: (target_url) => tracking.report('link', post, { target_url }),
      reach({ section, index: at }) {
        if (section !== 'block' || !blocks?.[at]?.hasType) return;
        // Numbers the blocks from 1, starting at the first block with a type. If only the first of
        // four blocks has no type, index 3 gives 3 + 1 - 1 = 3. The check above has already found
        // a block with a type, so `findIndex` can't return -1 here.
        const block_id = at + 1 - blocks.findIndex(({ hasType }) => hasType);
        tracking.report('reachBlock', post, { block_id, total_block: blocks.length });
      },
      reachEnd: () => tracking.reachShortCut(post),
      backToListing: () => tracking.report('backToListing', post, {}),
    }),
    [post, blocks, tracking],
  );
  const { navigate } = useNavigation();
  const openImage = useCallback(
    (mediaId: string) => {
      // Blocks without an image add nothing, so the viewer gets a list of images only and finds
      // the pressed one by its `mediaId`.
      const medias = blocks?.flatMap(({ image }) => image ?? []) ?? [];
      navigate('PhotoStoryForIssue', { medias, mediaId });
    },
    [blocks, navigate],
  );
  return (
    <TextPage
      articleId={post.articleId}
      threadId={commentArticle.articleId}
      rows={rows}
      visibility={visibility}
      tracking={readingTracking}
      openImage={openImage}
      onRefresh={() => {
        onLoad();
        comments.reload();
      }}
    >
      {hasReactions && (
        <FloatingArticleReactions
          article={post}
          tracking={tracking}
          testIdScreenName="vxGuestDetail"
        />
      )}
    </TextPage>
  );
}
