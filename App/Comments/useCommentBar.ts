import { useEffect, useState } from 'react';
import { useSignInFirst } from '@/Account';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { idle, isTyping, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { isNoCommentSelector } from './CommentSelectors';
import { type Commented, commentArticleOf } from './commentArticle';
import { ReportActions } from './ReportRedux';
import { UnsentActions } from './UnsentRedux';
import { waitingBelow, writerOf } from './unsentWords';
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
  const { getState } = useStore();
  const signInFirst = useSignInFirst();
  const article = commentArticleOf(commented);
  const writer = useSelector(writerOf);
  const action = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const waiting = useSelector((state) => article && waitingBelow(state, article.articleId)?.text);
  const arrived = useSelector(
    ({ comments }) => article && comments.articleComments.get(article.articleId)?.arrived,
  );

  useEffect(() => {
    dispatch(setArticleDetailAction(screenKey, idle));
    return () => {
      dispatch(deleteScreenState(screenKey));
    };
  }, [dispatch, screenKey]);
  /** What the words in the field are, also while nobody writes. */
  const [written, setWritten] = useState<Typing>();
  if (isTyping(action) && action !== written) setWritten(action);
  const isDone = action.type.startsWith('success');
  useEffect(() => {
    if (isDone) dispatch(setArticleDetailAction(screenKey, idle));
  }, [dispatch, screenKey, isDone]);
  useReportSheet(screenKey, action);

  /** He finds again what he wrote here and has not sent, or nobody took. */
  const write = ({ articleId }: CommentArticle) => {
    const words = waitingBelow(getState(), articleId);
    dispatch(setArticleDetailAction(screenKey, words ?? { type: 'comment' }));
    if (words) dispatch(UnsentActions.wordsBack(words, 'inField'));
  };

  return {
    articleDetailAction: action,
    isNoComment,
    waiting,
    arrived,
    onPressCommentButton: article && (() => signInFirst(() => write(article))),
    onPressSendButton(text) {
      if (article && isTyping(action)) dispatch(sendingOf(action, article, text));
    },
    onEndEditing: () => dispatch(setArticleDetailAction(screenKey, idle)),
    writer,
    onLeave(text) {
      // The same article may be open below this one, with words in its field.
      if (!article || !written) return;
      const field = { writer, field: article.articleId };
      dispatch(UnsentActions.wordsLeft(field, { ...written, text }));
    },
  };
}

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
