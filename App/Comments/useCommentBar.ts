import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSignInFirst } from '@/Account';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { type ArticleDetailAction, idle, isTyping, type Typing } from './ArticleDetailAction';
import { ArticleDetailActions, articleDetailActionSelector } from './ArticleDetailRedux';
import type { ArticleInputProps } from './ArticleInput';
import { CommentActions } from './CommentRedux';
import type { CommentArticle } from './CommentRenderObject';
import { isNoCommentSelector } from './CommentSelectors';
import { type Commented, commentArticleOf } from './commentArticle';
import { ReportActions } from './ReportRedux';
import { UnsentActions } from './UnsentRedux';
import { sentBelow, waitingBelow, writerOf } from './unsentWords';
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
  const ofScreen = useSelector((state) => articleDetailActionSelector(state)(screenKey));
  /** Pages that are turned share the key: at first it still holds what was done below the one before. */
  const [ofPageBefore] = useState(ofScreen);
  const action = ofScreen === ofPageBefore ? idle : ofScreen;
  const isNoComment = useSelector((state) => isNoCommentSelector(state)(article?.articleId));
  const sent = useSelector((state) => article && sentBelow(state, article.articleId));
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
  const [reports, setReports] = useState(0);
  if (action.type === 'idle' && written?.type === 'report') {
    // The next press on the field begins a comment: the reason of a report leaves it, and waits.
    setWritten(undefined);
    setReports(reports + 1);
  }
  const isDone = action.type.startsWith('success');
  useEffect(() => {
    if (isDone) dispatch(setArticleDetailAction(screenKey, idle));
  }, [dispatch, screenKey, isDone]);
  useReportSheet(screenKey, action);

  const inField = useRef<string>(null);
  /** What stood in the field before he did something else with it. Unchanged, it is still that. */
  const begun = useRef<Typing>(undefined);
  const leave = (text: string) => {
    // The same article may be open below this one, with words in its field.
    if (!article || !written || (!text && !begun.current)) return;
    const words = begun.current?.text === text ? begun.current : { ...written, text };
    dispatch(UnsentActions.wordsLeft({ writer, field: article.articleId }, words));
    return words;
  };
  /** An empty field gives back what he wrote for this and has not sent, or nobody took. */
  const lookAtField = useEffectEvent(() => {
    const text = inField.current ?? '';
    if (action.type === 'idle' && !text) {
      leave('');
      setWritten(undefined);
      begun.current = undefined;
    }
    if (!isTyping(action)) return;
    setWritten(action);
    if (action.text !== undefined) begun.current = action;
    if (!article || action.text !== undefined) return;
    const words = text ? leave(text) : waitingBelow(getState(), article.articleId, action);
    if (!words) return;
    begun.current = words;
    dispatch(UnsentActions.wordsBack(words, 'inField'));
    if (text) return;
    const found = action.type === 'comment' ? words : { ...action, text: words.text };
    dispatch(setArticleDetailAction(screenKey, found));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step of his looks at it
  useEffect(() => {
    lookAtField();
  }, [action]);
  const write = () => {
    const words = inField.current ? written : undefined;
    const next: Typing = words ? { ...words, text: undefined } : { type: 'comment' };
    dispatch(setArticleDetailAction(screenKey, next));
  };

  return {
    // Who comes back while his words are on their way finds them as he left them.
    articleDetailAction: action.type === 'idle' && sent && !written ? pendingOf(sent) : action,
    isNoComment,
    waiting: sent?.text ?? waiting,
    inField,
    arrived,
    onPressCommentButton: article && (() => signInFirst(write)),
    onPressSendButton(text) {
      if (article && isTyping(action)) dispatch(sendingOf(action, article, text));
    },
    onEndEditing: () => dispatch(setArticleDetailAction(screenKey, idle)),
    fieldKey: `${writer} ${reports}`,
    onLeave: leave,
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
