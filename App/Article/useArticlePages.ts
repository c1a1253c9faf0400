import { useEffect, useEffectEvent, useState } from 'react';
import { getArticlesFromState, getItemsAction, getListFromState } from '@/Lists';
import type { RouteParams } from '@/Navigation/RouteParams';
import type { Article } from '@/News';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { summariesOf } from './ArticleRedux';
import { continuePages, openPages } from './articlePages';

const noArticles: readonly Article[] = [];

/** With fewer pages after the reader's, the next part of the list is asked for. */
const AHEAD = 5;

/** The articles that the reader turns through, and the one that he has come to. */
export function useArticlePages(params: NonNullable<RouteParams['ArticleDetail']>) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const listParams = params.isSingleArticle ? undefined : params.listParams;
  const listed = useSelector((state) =>
    listParams ? getArticlesFromState(state, listParams) : noArticles,
  );
  const [{ pages, first }, setPages] = useState(() =>
    openPages(listed.length > 0 ? listed : summariesOf(getState(), params.articleId), params),
  );
  const continued = continuePages(pages, listed);
  if (continued !== pages) setPages({ pages: continued, first });

  const [selected, select] = useState(first);
  const lookAhead = useEffectEvent(() => {
    if (!listParams || pages.length === 1 || selected + 1 < pages.length - AHEAD) return;
    const { fetching, nextOffset } = getListFromState(getState(), listParams);
    // A list of an earlier run has no next part, and asking without one would begin it anew.
    const request = fetching || nextOffset === null ? null : getItemsAction(listParams, nextOffset);
    if (request) dispatch(request);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: an answer without articles leads to no other request
  useEffect(() => lookAhead(), [selected]);
  return { pages, selected, select };
}
