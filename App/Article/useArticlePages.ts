import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useAppendOnlyPages } from '@/Components/Pager/useAppendOnlyPages';
import { getArticlesFromState, getItemsAction, getListFromState } from '@/Lists';
import type { RouteParams } from '@/Navigation/RouteParams';
import type { Article } from '@/News';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { findRelatedSummaries } from './ArticleRedux';
import { getArticlePages, getOpenedArticleId, type PageArticle } from './articlePages';

const noArticles: readonly Article[] = [];
const idOf = ({ articleId }: PageArticle) => articleId;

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
  const [opened] = useState(() => getOpenedArticleId(listed, params));
  const [alone] = useState(() => findRelatedSummaries(getState(), opened));
  const known = useMemo(
    () => getArticlePages(listed.length > 0 ? listed : alone, opened),
    [listed, alone, opened],
  );
  const pages = useAppendOnlyPages(known, idOf);
  const [selected, select] = useState(() => pages.findIndex((page) => page.articleId === opened));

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
