import { useEffect } from 'react';
import { isSignedOn, useSignInFirst } from '@/Account';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, isTyping, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { isNoCommentSelector } from './CommentSelectors';
import { type Commented, commentArticleOf } from './commentArticle';
import { ReportActions } from './ReportRedux';
import { useReportSheet } from './useReportSheet';

const { setArticleDetailAction, deleteScreenState } = ArticleDetailActions;
const idle: ArticleDetailAction = { type: 'idle' };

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
  const { navigate } = useNavigation();
  const signInFirst = useSignInFirst();
  const article = commentArticleOf(commented);
  const action = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const arrived = useSelector(
    ({ comments }) => article && comments.articleComments.get(article.articleId)?.arrived,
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
  useReportSheet(screenKey, action);

  /** He finds again what could not be sent after he had left. */
  const write = ({ articleId }: CommentArticle) => {
    const { unsent } = getState().comments.articleComments.get(articleId) ?? {};
    const { content: text, replyComment: comment } = unsent ?? {};
    dispatch(
      setArticleDetailAction(
        screenKey,
        comment ? { type: 'reply', comment, text } : { type: 'comment', text },
      ),
    );
    if (unsent) dispatch(CommentActions.keepUnsentComment(articleId, null));
  };

  return {
    articleDetailAction: action,
    isNoComment,
    arrived,
    onPressCommentButton: article && (() => signInFirst(() => write(article))),
    onPressSendButton(text) {
      if (!article || !isTyping(action)) return;
      if (isSignedOn(getState().auth)) dispatch(sendingOf(action, article, text));
      // Signed out while he wrote. He comes back to his text, and may still change it.
      else {
        const successAction = setArticleDetailAction(screenKey, { ...action, text });
        navigate('Auth', { successAction });
      }
    },
    onEndEditing: () => dispatch(setArticleDetailAction(screenKey, idle)),
  };
}

function sendingOf(action: Typing, article: CommentArticle, text: string) {
  switch (action.type) {
    case 'comment':
      return CommentActions.addCommentRequest(article, text);
    case 'reply':
      return CommentActions.addCommentRequest(article, text, action.comment);
    case 'report': {
      const { comment, reportCommentType } = action;
      const reason = text.trim() ? text : reportCommentType.title;
      return ReportActions.reportCommentRequest(comment, reportCommentType, reason);
    }
  }
}
