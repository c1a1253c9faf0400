import type { CommentRenderObject, CommentTarget } from './CommentRenderObject';

export type ReportCommentType = { id: string; title: string };

/**
 * The state of a screen's comment bar: what the user has started with the last tap. The text is not part of the state: it
 * is in the draft.
 */
export type CommentBarState =
  | { type: 'idle' }
  | { type: 'chooseReportType'; comment: CommentRenderObject }
  | { type: 'comment' }
  | { type: 'reply'; comment: CommentTarget }
  | { type: 'report'; comment: CommentTarget; reportCommentType: ReportCommentType }
  /** `useCommentBar` returns these states while the draft is being sent. They are not in the store. */
  | { type: 'pendingComment' | 'pendingReply' | 'pendingReport'; comment?: CommentTarget }
  | { type: 'successComment' | 'successReply'; newComment?: CommentRenderObject }
  | { type: 'successReport' };

export const idle: CommentBarState = { type: 'idle' };
