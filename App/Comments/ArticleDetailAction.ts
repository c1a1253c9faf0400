import type { AddressedComment, CommentRenderObject } from './CommentRenderObject';

export type ReportCommentType = { id: string; title: string };

/** A text that comes back because it was not sent: the bar puts it into its input. */
type Unsent = { text?: string };

/** What the reader writes in the comment bar. */
export type Typing = Unsent &
  (
    | { type: 'comment' }
    | { type: 'reply'; comment: AddressedComment }
    | { type: 'report'; comment: AddressedComment; reportCommentType: ReportCommentType }
  );

/** What a screen's comment bar is doing. */
export type ArticleDetailAction =
  | { type: 'idle' }
  | { type: 'chooseReportType'; comment: CommentRenderObject }
  | Typing
  | { type: 'pendingComment' | 'pendingReply' | 'pendingReport'; comment?: AddressedComment }
  | { type: 'successComment' | 'successReply'; newComment?: CommentRenderObject }
  | { type: 'successReport' };

export const idle: ArticleDetailAction = { type: 'idle' };

export const isTyping = (action: ArticleDetailAction): action is Typing =>
  action.type === 'comment' || action.type === 'reply' || action.type === 'report';
