import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { isPhotoStory } from '@/News';
import { isTextStale } from '@/Reading';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { ArticleActions, type StoredArticle } from './ArticleRedux';

type StoredDetail = StoredArticle['detail'];

/** True if the article is not stored, may be outdated or is in another language. */
export const shouldFetchArticle = (
  detail: StoredDetail,
  { language, mayBeOutdated }: { language: string; mayBeOutdated: boolean },
) => !detail || mayBeOutdated || (detail.language !== '' && detail.language !== language);

/** True if the article has loaded without its text. False for photo stories, because they need no text. */
export const isTextMissing = (detail: StoredDetail) =>
  detail !== undefined && !detail.hasDetail && !isPhotoStory(detail);

type Options = {
  articleId: string;
  detail: StoredDetail;
  isCurrent: boolean;
  /** True if a link has opened the article. The app then refetches the article, because it may have changed. */
  isFromLink: boolean;
  /** True if this screen was opened from the article's page. That page has already refetched an outdated article. */
  isOpenedFromArticle?: boolean;
};

/** Fetches the article when the user opens its page, if necessary. Returns a function that reloads it. */
export function useFetchArticle({
  articleId,
  detail,
  isCurrent,
  isFromLink,
  isOpenedFromArticle = false,
}: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const load = useCallback(
    () => dispatch(ArticleActions.articleRequest(articleId)),
    [dispatch, articleId],
  );

  const language = useSelector((state) => state.language.current);
  const isOpening = useRef(!isOpenedFromArticle);
  const stored = () => getState().article.get(articleId);
  const isFetching = () => stored()?.fetching;
  const loadIfNeeded = useEffectEvent(() => {
    const mayBeOutdated = isOpening.current && (isFromLink || isTextStale(stored()));
    isOpening.current = false;
    if (!isFetching() && shouldFetchArticle(detail, { language, mayBeOutdated })) load();
  });
  // Check the language again after each response: the article may have loaded in the previous language.
  const loadedLanguage = detail?.language;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them can change whether to fetch
  useEffect(() => {
    if (isCurrent) loadIfNeeded();
  }, [isCurrent, language, loadedLanguage]);
  const loadMissingText = useEffectEvent(() => {
    if (!isFetching() && isTextMissing(detail)) load();
  });
  // Refetch an article without text whenever the user opens its page: the publisher may have added the text.
  useEffect(() => {
    if (isCurrent) loadMissingText();
  }, [isCurrent]);
  return load;
}
