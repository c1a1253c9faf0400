import type { CommentRenderObject } from './CommentRenderObject';

export type ReportCommentType = { id: string; title: string };

/** A text that comes back because it was not sent: the bar puts it into its input. */
type Unsent = { text?: string };

/** What a screen's comment bar is doing. */
export type ArticleDetailAction =
  | { type: 'idle' }
  | { type: 'chooseReportType'; comment: CommentRenderObject }
  | ({ type: 'comment' } & Unsent)
  | ({ type: 'reply'; comment: CommentRenderObject } & Unsent)
  | ({
      type: 'report';
      comment: CommentRenderObject;
      reportCommentType: ReportCommentType;
    } & Unsent)
  | { type: 'pendingComment' | 'pendingReply' | 'pendingReport' }
  | { type: 'successComment' | 'successReply'; newComment?: CommentRenderObject }
  | { type: 'successReport' };
