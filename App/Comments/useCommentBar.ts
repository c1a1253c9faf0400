import { useEffect, useState } from 'react';
import { useRequireSignIn } from '@/Account';
import { useDispatch, useSelector } from '@/Store/hooks';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { type CommentBarState, type CommentDraft, idle, isTyping } from './CommentBarState';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { isNoCommentSelector } from './CommentSelectors';
import { type CommentableArticle, getArticleFieldsForComments } from './commentArticle';
import { getDraftBeingSent, getSavedDraft } from './drafts';
import { ReportActions } from './ReportRedux';
import { useCommentBarText } from './useCommentBarText';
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
  const dispatch = useDispatch();
  const requireSignIn = useRequireSignIn();
  const article = getArticleFieldsForComments(commentable);
  const screenAction = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  /** The pages of a pager share `screenKey`. Ignore the initial state, which can belong to another page. */
  const [initialAction] = useState(screenAction);
  const action = screenAction === initialAction ? idle : screenAction;
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const sendingDraft = useSelector(
    (state) => article && getDraftBeingSent(state, article.articleId),
  );
  const savedText = useSelector(
    (state) => article && getSavedDraft(state, article.articleId)?.text,
  );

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

  const { text, purpose, onChangeText } = useCommentBarText(screenKey, article?.articleId, action);
  const startTyping = () => {
    const next: CommentDraft =
      text && purpose ? { ...purpose, text: undefined } : { type: 'comment' };
    dispatch(setArticleDetailAction(screenKey, next));
  };

  return {
    // Show a draft as pending if the user returns to the article while the app is sending the draft.
    articleDetailAction:
      action.type === 'idle' && sendingDraft && !text
        ? getBarStateWhileSending(sendingDraft)
        : action,
    isNoComment,
    text,
    onChangeText,
    savedText: sendingDraft?.text ?? savedText,
    onPressCommentButton: article && (() => requireSignIn(startTyping)),
    onPressSendButton() {
      if (article && isTyping(action)) dispatch(createSendAction(action, article, text));
    },
    onEndEditing: () => dispatch(setArticleDetailAction(screenKey, idle)),
  };
}

const getBarStateWhileSending = (draft: CommentDraft): CommentBarState =>
  draft.type === 'reply'
    ? { type: 'pendingReply', comment: draft.comment }
    : { type: 'pendingComment' };

function createSendAction(draft: CommentDraft, article: CommentArticle, text: string) {
  switch (draft.type) {
    case 'comment':
      return CommentActions.addCommentRequest(article, text);
    case 'reply':
      return CommentActions.addCommentRequest(article, text, draft.comment);
    case 'report':
      return ReportActions.reportCommentRequest(draft.comment, draft.reportCommentType, text);
  }
}
