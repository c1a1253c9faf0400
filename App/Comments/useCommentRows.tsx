import {
  Fragment,
  memo,
  type ReactElement,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
} from 'react';
import { getSsoAccountId, hasSsoSession, useRequireSignIn } from '@/Account';
import { defaultReplyCountSelector } from '@/Backend/AppConfigSelectors';
import { commentTokenSelector } from '@/Backend/ServiceTokenSelectors';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { CommentHeader } from './CommentHeader';
import { CommentItem } from './CommentItem';
import { CommentLoadError } from './CommentLoadError';
import { CommentActions } from './CommentRedux';
import type { CommentArticle, CommentRenderObject } from './CommentRenderObject';
import {
  commentCountSelector,
  commentIdsSelector,
  commentProblemSelector,
  commentSelector,
  isCommentLoadErrorSelector,
  isCommentReloadSelector,
  isEndOfCommentsSelector,
  isFetchingCommentsSelector,
  threadUrlSelector,
} from './CommentSelectors';
import { type CommentableArticle, getArticleFieldsForComments } from './commentArticle';
import { getDraft } from './DraftRedux';
import { LoadMoreCommentButton } from './LoadMoreCommentButton';

const { openThread, closeThread, commentListRequest, likeCommentRequest, unlikeCommentRequest } =
  CommentActions;

type RowOptions = {
  /** Shown in place of the default heading. Memoize the element: a new one rebuilds all rows. */
  header?: ReactElement;
  /** If true, a guest's like is sent after the sign-in. Otherwise the guest has to like the comment again. */
  shouldLikeAfterSignIn?: boolean;
};

/**
 * Loads an article's comments and returns them as list rows.
 * `screenKey`: the screen whose comment bar opens for replies and reports.
 */
export function useCommentRows(
  screenKey: string,
  commentable: CommentableArticle | undefined,
  options?: RowOptions,
) {
  const dispatch = useDispatch();
  const stored = useStoredCommentRows(screenKey, commentable, options);
  const { reload } = stored;
  const article = getArticleFieldsForComments(commentable);
  const { articleId = '' } = article ?? {};
  // Reload only if `articleId` changes, not for a corrected title: a reload loses the scroll position.
  const loadInitially = useEffectEvent(reload);
  useEffect(() => {
    if (!articleId) return;
    dispatch(openThread(articleId));
    loadInitially();
    return () => void dispatch(closeThread(articleId));
  }, [dispatch, articleId]);
  const isReload = useSelector((state) => isCommentReloadSelector(state)(articleId));
  const isLoading = useSelector((state) => isFetchingCommentsSelector(state)(articleId));
  const problem = useSelector((state) => commentProblemSelector(state)(articleId));
  useRetryOnReconnect(
    { isLoading, problem },
    () => article && dispatch(commentListRequest(article, isReload, true)),
  );
  useRefetchThread(article);
  // The heading has the same key, so that the list inserts the loaded comments below this row, not above it.
  const errorRows = useMemo(
    () => [<CommentLoadError key="header" articleId={articleId} onRetry={reload} />],
    [articleId, reload],
  );
  const hasLoadError = useSelector((state) => isCommentLoadErrorSelector(state)(articleId));
  return hasLoadError ? { rows: errorRows, reload } : stored;
}

/** Refetches the thread for a new URL, account or token. Without a token, the user's likes are missing. */
function useRefetchThread(article: CommentArticle | undefined) {
  const dispatch = useDispatch();
  const accountId = useSelector(({ auth }) => getSsoAccountId(auth));
  const authenticatedId = useSelector(commentTokenSelector) && accountId;
  const threadUrl = useSelector((state) => article && threadUrlSelector(state)(article));
  const previousRef = useRef({ accountId, authenticatedId, threadUrl });
  const refetch = useEffectEvent(() => {
    if (article) dispatch(commentListRequest(article, true, true));
  });
  useEffect(() => {
    const { current: previous } = previousRef;
    previousRef.current = { accountId, authenticatedId, threadUrl };
    const hasUrlChanged = previous.threadUrl !== undefined && previous.threadUrl !== threadUrl;
    const hasAccountChanged = previous.accountId && previous.accountId !== accountId;
    // Don't refetch when the token is removed: the stored likes are still correct.
    const isNowAuthenticated = authenticatedId && previous.authenticatedId !== authenticatedId;
    if (hasUrlChanged || hasAccountChanged || isNowAuthenticated) refetch();
  }, [accountId, authenticatedId, threadUrl]);
}

/** For the comment sheet. Doesn't load the comments, because the article below the sheet has loaded them. */
export function useStoredCommentRows(
  screenKey: string,
  commentable: CommentableArticle | undefined,
  { header, shouldLikeAfterSignIn = false }: RowOptions = {},
) {
  const dispatch = useDispatch();
  const { articleId, serviceId, title, commentUrl } =
    getArticleFieldsForComments(commentable) ?? {};
  const article = useMemo(
    () => getArticleFieldsForComments({ articleId, serviceId, title, commentUrl }),
    [articleId, serviceId, title, commentUrl],
  );
  const reload = useCallback(() => {
    if (article) dispatch(commentListRequest(article, true));
  }, [dispatch, article]);

  const ids = useSelector((state) => commentIdsSelector(state)(articleId ?? ''));
  const hasComments = useSelector((state) => commentCountSelector(state)(articleId ?? '') > 0);
  const isEnd = useSelector((state) => isEndOfCommentsSelector(state)(articleId ?? ''));
  const rows = useMemo<readonly ReactElement[]>(() => {
    if (!article || !hasComments) return [];
    return [
      <Fragment key="header">
        {header ?? <CommentHeaderRow articleId={article.articleId} />}
      </Fragment>,
      ...ids.map((id) => <CommentRow key={id} {...{ id, screenKey, shouldLikeAfterSignIn }} />),
      ...(isEnd ? [] : [<LoadMoreRow key="more" article={article} />]),
    ];
  }, [article, hasComments, ids, isEnd, screenKey, header, shouldLikeAfterSignIn]);
  return { rows, reload };
}

const CommentHeaderRow = memo(({ articleId }: { articleId: string }) => {
  const count = useSelector((state) => commentCountSelector(state)(articleId));
  return <CommentHeader commentCount={count} />;
});

const LoadMoreRow = memo(({ article }: { article: CommentArticle }) => {
  const dispatch = useDispatch();
  const isFetching = useSelector((state) => isFetchingCommentsSelector(state)(article.articleId));
  return (
    <LoadMoreCommentButton
      isFetchingComments={isFetching}
      onPress={() => dispatch(commentListRequest(article, false))}
    />
  );
});

type CommentProps = { id: string; screenKey: string; shouldLikeAfterSignIn: boolean };

const CommentRow = memo(({ id, screenKey, shouldLikeAfterSignIn }: CommentProps) => {
  const comment = useSelector((state) => commentSelector(state)(id));
  const accountId = useSelector(({ auth }) => getSsoAccountId(auth));
  const defaultReplyCount = useSelector(defaultReplyCountSelector);
  const handlers = useCommentHandlers(screenKey, shouldLikeAfterSignIn);
  return (
    comment && (
      <CommentItem
        comment={comment}
        accountId={accountId}
        defaultReplyCount={defaultReplyCount}
        {...handlers}
      />
    )
  );
});

function useCommentHandlers(screenKey: string, shouldLikeAfterSignIn: boolean) {
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const requireSignIn = useRequireSignIn();
  return useMemo(() => {
    const createHandler = (type: 'reply' | 'chooseReportType') => (comment: CommentRenderObject) =>
      requireSignIn(ArticleDetailActions.setArticleDetailAction(screenKey, { type, comment }));
    const startReply = createHandler('reply');
    return {
      onPressLikeComment(comment: CommentRenderObject) {
        const next = comment.liked ? unlikeCommentRequest(comment) : likeCommentRequest(comment);
        if (shouldLikeAfterSignIn || hasSsoSession(getState().auth)) requireSignIn(next);
        else navigate('Auth');
      },
      onPressReplyComment(comment: CommentRenderObject) {
        // While the user's text is being sent, it must not become a reply to this comment.
        if (!getDraft(getState(), comment.articleId).isSending) startReply(comment);
      },
      onPressReportAbuseComment: createHandler('chooseReportType'),
    };
  }, [screenKey, shouldLikeAfterSignIn, getState, navigate, requireSignIn]);
}
