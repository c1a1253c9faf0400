import { useEffect, useState } from 'react';
import { useRequireSignIn } from '@/Account';
import { useSelector, useStore } from '@/Store/hooks';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { type CommentBarState, idle } from './CommentBarState';
import { CommentActions } from './CommentRedux';
import { isNoCommentSelector } from './CommentSelectors';
import { type CommentableArticle, getArticleFieldsForComments } from './commentArticle';
import { type Draft, getDraft, getReportPlace } from './DraftRedux';
import { ReportActions } from './ReportRedux';
import { useDraft } from './useDraft';
import { useReportCommentSheet } from './useReportCommentSheet';

const { setArticleDetailAction, deleteScreenState } = ArticleDetailActions;

/**
 * Returns the props of a screen's comment bar. Pass the same `screenKey` to `useCommentRows`, so that its
 * reply and report buttons use this bar.
 */
export function useCommentBar(
  screenKey: string,
  commentable: CommentableArticle | undefined,
): Omit<ArticleInputProps, 'article'> {
  const { dispatch, getState } = useStore();
  const requireSignIn = useRequireSignIn();
  const article = getArticleFieldsForComments(commentable);
  const articleId = article?.articleId ?? '';
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(articleId));
  const screenAction = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  /** The pages of a pager share `screenKey`. Ignore the initial state, which can belong to another page. */
  const [initialAction] = useState(screenAction);
  const action = screenAction === initialAction ? idle : screenAction;
  const [savedDraft, setDraft] = useDraft(
    action.type === 'report' ? getReportPlace(action.comment) : articleId,
  );
  // A tap on a reply button changes the draft only when the user edits or sends it.
  const draft = action.type === 'reply' ? { ...savedDraft, replyTo: action.comment } : savedDraft;

  useEffect(() => {
    dispatch(setArticleDetailAction(screenKey, idle));
    return () => {
      dispatch(deleteScreenState(screenKey));
    };
  }, [dispatch, screenKey]);
  const isDone = action.type.startsWith('success');
  useEffect(() => {
    if (isDone) dispatch(setArticleDetailAction(screenKey, idle));
  }, [dispatch, screenKey, isDone]);
  useReportCommentSheet(screenKey, action);

  const setBarState = (next: CommentBarState) => {
    dispatch(setArticleDetailAction(screenKey, next));
  };
  /** Starts a comment, or continues the draft as what it was: a comment or a reply. */
  const startTyping = () => {
    const { replyTo } = getDraft(getState(), articleId);
    setBarState(replyTo ? { type: 'reply', comment: replyTo } : { type: 'comment' });
  };
  const send = () => {
    if (action.type === 'report')
      dispatch(ReportActions.reportCommentRequest(action.comment, action.reportCommentType, draft));
    else if (article) dispatch(CommentActions.addCommentRequest(article, draft));
  };
  return {
    articleDetailAction: getVisibleState(action, draft),
    isNoComment,
    draft,
    onChangeDraft: setDraft,
    onPressCommentButton: article && (() => requireSignIn(startTyping)),
    onPressSendButton: send,
    onEndEditing: () => setBarState(idle),
  };
}

function getVisibleState(action: CommentBarState, { replyTo, isSending }: Draft): CommentBarState {
  if (!isSending) return action;
  if (action.type === 'report') return { type: 'pendingReport', comment: action.comment };
  return replyTo ? { type: 'pendingReply', comment: replyTo } : { type: 'pendingComment' };
}
