import type { CommentRenderObject } from './CommentRenderObject';

export type ReportCommentType = { id: string; title: string };

/** What a screen's comment bar is doing. */
export type ArticleDetailAction =
  | { type: 'idle' }
  | { type: 'chooseReportType'; comment: CommentRenderObject }
  | { type: 'comment' }
  | { type: 'reply'; comment: CommentRenderObject }
  | { type: 'report'; comment: CommentRenderObject; reportCommentType: ReportCommentType }
  | { type: 'pendingComment' | 'pendingReply' | 'pendingReport' }
  | { type: 'successComment' | 'successReply'; newComment?: CommentRenderObject }
  | { type: 'successReport' };
