/*
 * Shows the parts of a comment thread with made-up comments: the header, single comments with and
 * without replies, and the button that loads more. The comment samples hold their comment in local
 * state, so that a like changes the heart and the count without a server.
 */
import { type ReactNode, useState } from 'react';
import { CommentHeader } from './CommentHeader';
import { CommentItem } from './CommentItem';
import type { CommentRenderObject } from './CommentRenderObject';
import { LoadMoreCommentButton } from './LoadMoreCommentButton';
import { createSampleComment } from './sampleComments';

const noop = () => undefined;

/**
 * Numbers the replies downwards: a count of 3 gives `reply 3`, `reply 2` and `reply 1`, made with
 * the positions 0, 1 and 2.
 */
const createReplies = (count: number) =>
  Array.from({ length: count }, (_, at) =>
    createSampleComment({ id: `reply ${count - at}`, message: `第 ${count - at} 条回复` }, at),
  );

function LikeableComment({ comment }: { comment: CommentRenderObject }) {
  const [shown, setShown] = useState(comment);
  // Toggles the like, so a count of 1204 on a liked comment becomes 1203. The id check leaves the
  // state alone when the pressed comment is one of the replies.
  const like = ({ id, liked }: CommentRenderObject) =>
    setShown((now) =>
      now.id === id ? { ...now, liked: !liked, likeCount: now.likeCount + (liked ? -1 : 1) } : now,
    );
  return (
    <CommentItem
      comment={shown}
      accountId="100"
      defaultReplyCount={1}
      onPressLikeComment={like}
      onPressReplyComment={noop}
      onPressReportAbuseComment={noop}
    />
  );
}

/** Samples of all components of a comment thread. */
export const comments: Record<string, ReactNode> = {
  header: <CommentHeader commentCount={25} />,
  "the user's own": <LikeableComment comment={createSampleComment()} />,
  'by another user, liked': (
    <LikeableComment comment={createSampleComment({ liked: true, likeCount: 1204 }, 1)} />
  ),
  'with one reply': (
    <LikeableComment comment={createSampleComment({ replies: createReplies(1) }, 2)} />
  ),
  'with fifteen replies': (
    <LikeableComment comment={createSampleComment({ replies: createReplies(15) }, 3)} />
  ),
  'without a name, long ago': (
    <LikeableComment comment={createSampleComment({ createdAt: '1700000000' }, 4)} />
  ),
  'more comments available': <LoadMoreCommentButton isFetchingComments={false} onPress={noop} />,
  'loading more comments': <LoadMoreCommentButton isFetchingComments onPress={noop} />,
};
