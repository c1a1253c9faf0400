import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useAppendOnlyPages } from '@/Components/Pager/useAppendOnlyPages';
import { createListRequestAction, getArticlesFromState, getListFromState } from '@/Lists';
import type { RouteParams } from '@/Navigation/RouteParams';
import type { Article } from '@/News';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { findRelatedSummaries } from './ArticleRedux';
import { getArticlePages, getOpenedArticleId, type PageArticle } from './articlePages';

const noArticles: readonly Article[] = [];
const getArticleId = ({ articleId }: PageArticle) => articleId;

/** The app loads more articles when at most this many pages follow the selected one. */
const PAGES_AHEAD = 5;

/** Returns the articles that the user can swipe through, and the index of the selected one. */
export function useArticlePages(params: NonNullable<RouteParams['ArticleDetail']>) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const listParams = params.isSingleArticle ? undefined : params.listParams;
  const listArticles = useSelector((state) =>
    listParams ? getArticlesFromState(state, listParams) : noArticles,
  );
  const [openedId] = useState(() => getOpenedArticleId(listArticles, params));
  const [relatedSummaries] = useState(() => findRelatedSummaries(getState(), openedId));
  const currentPages = useMemo(
    () => getArticlePages(listArticles.length > 0 ? listArticles : relatedSummaries, openedId),
    [listArticles, relatedSummaries, openedId],
  );
  const pages = useAppendOnlyPages(currentPages, getArticleId);
  const [selected, select] = useState(() => pages.findIndex((page) => page.articleId === openedId));

  const loadMoreIfNeeded = useEffectEvent(() => {
    if (!listParams || pages.length === 1 || selected + 1 < pages.length - PAGES_AHEAD) return;
    const { fetching, nextOffset } = getListFromState(getState(), listParams);
    // Without a `nextOffset`, the request would load the first articles again.
    const request =
      fetching || nextOffset === null ? null : createListRequestAction(listParams, nextOffset);
    if (request) dispatch(request);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a response without articles must not cause another request
  useEffect(() => loadMoreIfNeeded(), [selected]);
  return { pages, selected, select };
}
