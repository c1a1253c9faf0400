import { memo } from 'react';
import { CommentBody, type CommentHandlers } from './CommentBody';
import type { CommentRenderObject } from './CommentRenderObject';
import { CommentReplyList } from './CommentReplyList';

type Props = CommentHandlers & {
  comment: CommentRenderObject;
  /** The signed-in member's id. */
  accountId: string | null;
  /** The number of replies shown initially. */
  defaultReplyCount: number;
  onPressReplyComment: (comment: CommentRenderObject) => void;
};

/** A comment with its replies. Memoize the handlers, otherwise all comments re-render. */
export const CommentItem = memo(({ defaultReplyCount, ...props }: Props) => (
  <CommentBody {...props}>
    <CommentReplyList
      replies={props.comment.replies}
      defaultReplyCount={defaultReplyCount}
      accountId={props.accountId}
      onPressLikeComment={props.onPressLikeComment}
      onPressReportAbuseComment={props.onPressReportAbuseComment}
    />
  </CommentBody>
));
