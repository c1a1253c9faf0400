import { type ReactNode, useState } from 'react';
import { CommentHeader } from './CommentHeader';
import { CommentItem } from './CommentItem';
import type { CommentRenderObject } from './CommentRenderObject';
import { LoadMoreCommentButton } from './LoadMoreCommentButton';
import { sampleComment } from './sampleComments';

const noop = () => undefined;

const replies = (count: number) =>
  Array.from({ length: count }, (_, at) =>
    sampleComment({ id: `reply ${count - at}`, message: `第 ${count - at} 条回复` }, at),
  );

function Item({ comment }: { comment: CommentRenderObject }) {
  const [shown, setShown] = useState(comment);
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

/** The components of a comment thread. */
export const comments: Record<string, ReactNode> = {
  header: <CommentHeader commentCount={25} />,
  "the reader's own": <Item comment={sampleComment()} />,
  'of another, liked': <Item comment={sampleComment({ liked: true, likeCount: 1204 }, 1)} />,
  'with one reply': <Item comment={sampleComment({ replies: replies(1) }, 2)} />,
  'with fifteen replies': <Item comment={sampleComment({ replies: replies(15) }, 3)} />,
  'by nobody, long ago': <Item comment={sampleComment({ createdAt: '1700000000' }, 4)} />,
  'there are more': <LoadMoreCommentButton isFetchingComments={false} onPress={noop} />,
  'more are coming': <LoadMoreCommentButton isFetchingComments onPress={noop} />,
};
