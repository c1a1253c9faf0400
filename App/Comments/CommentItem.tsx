import { memo } from 'react';
import { CommentBody, type CommentHandlers } from './CommentBody';
import type { CommentRenderObject } from './CommentRenderObject';
import { CommentReplyList } from './CommentReplyList';

type Props = CommentHandlers & {
  comment: CommentRenderObject;
  /** The signed-in member's. */
  accountId: string | null;
  /** How many replies show at first. */
  defaultReplyCount: number;
  onPressReplyComment: (comment: CommentRenderObject) => void;
};

/**
 * A comment and the replies to it. It is drawn again only when it has changed, if its handlers stay the
 * same; they are told which comment or reply was pressed.
 */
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
