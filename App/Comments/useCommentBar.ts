import { useEffect, useState } from 'react';
import { useRequireSignIn } from '@/Account';
import { useDispatch, useSelector } from '@/Store/hooks';
import { type ArticleDetailAction, idle, isTyping, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { isNoCommentSelector } from './CommentSelectors';
import { type Commented, commentArticleOf } from './commentArticle';
import { ReportActions } from './ReportRedux';
import { sentBelow, waitingBelow } from './unsentWords';
import { useField } from './useField';
import { useReportSheet } from './useReportSheet';

const { setArticleDetailAction, deleteScreenState } = ArticleDetailActions;

/**
 * What a screen's comment bar is doing, and what its buttons do. `screenKey` is the key of the screen's
 * route; the rows of `useCommentRows` with the same key work with this bar.
 */
export function useCommentBar(
  screenKey: string,
  commented: Commented | undefined,
): Omit<ArticleInputProps, 'article'> {
  const dispatch = useDispatch();
  const signInFirst = useRequireSignIn();
  const article = commentArticleOf(commented);
  const ofScreen = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  /** Pages that are turned share the key: at first it still holds what was done below the one before. */
  const [ofPageBefore] = useState(ofScreen);
  const action = ofScreen === ofPageBefore ? idle : ofScreen;
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const sent = useSelector((state) => article && sentBelow(state, article.articleId));
  const waiting = useSelector((state) => article && waitingBelow(state, article.articleId)?.text);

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
  useReportSheet(screenKey, action);

  const { text, aim, onChangeText } = useField(screenKey, article?.articleId, action);
  const write = () => {
    const next: Typing = text && aim ? { ...aim, text: undefined } : { type: 'comment' };
    dispatch(setArticleDetailAction(screenKey, next));
  };

  return {
    // Who comes back while his words are on their way finds them as he left them.
    articleDetailAction: action.type === 'idle' && sent && !text ? pendingOf(sent) : action,
    isNoComment,
    text,
    onChangeText,
    waiting: sent?.text ?? waiting,
    onPressCommentButton: article && (() => signInFirst(write)),
    onPressSendButton() {
      if (article && isTyping(action)) dispatch(sendingOf(action, article, text));
    },
    onEndEditing: () => dispatch(setArticleDetailAction(screenKey, idle)),
  };
}

const pendingOf = (words: Typing): ArticleDetailAction =>
  words.type === 'reply'
    ? { type: 'pendingReply', comment: words.comment }
    : { type: 'pendingComment' };

function sendingOf(action: Typing, article: CommentArticle, text: string) {
  switch (action.type) {
    case 'comment':
      return CommentActions.addCommentRequest(article, text);
    case 'reply':
      return CommentActions.addCommentRequest(article, text, action.comment);
    case 'report':
      return ReportActions.reportCommentRequest(action.comment, action.reportCommentType, text);
  }
}
