import type { CommentRenderObject, CommentTarget } from './CommentRenderObject';

export type ReportCommentType = { id: string; title: string };

/** `text` is the text of a restored draft. The comment bar puts it into the input. */
type RestoredText = { text?: string };

/** The comment, reply or report that the user is writing. */
export type CommentDraft = RestoredText &
  (
    | { type: 'comment' }
    | { type: 'reply'; comment: CommentTarget }
    | { type: 'report'; comment: CommentTarget; reportCommentType: ReportCommentType }
  );

/** The state of a screen's comment bar. For example, the type is `reply` while the user writes a reply. */
export type CommentBarState =
  | { type: 'idle' }
  | { type: 'chooseReportType'; comment: CommentRenderObject }
  | CommentDraft
  | { type: 'pendingComment' | 'pendingReply' | 'pendingReport'; comment?: CommentTarget }
  | { type: 'successComment' | 'successReply'; newComment?: CommentRenderObject }
  | { type: 'successReport' };

export const idle: CommentBarState = { type: 'idle' };

export const isTyping = (barState: CommentBarState): barState is CommentDraft =>
  barState.type === 'comment' || barState.type === 'reply' || barState.type === 'report';
