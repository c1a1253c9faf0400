import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { isPhotoStory } from '@/News';
import { isStale } from '@/Reading';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { ArticleActions, type StoredArticle } from './ArticleRedux';

type StoredDetail = StoredArticle['detail'];
type Asked = { language: string; mayBeOutdated: boolean };

/** Whether an article has to be fetched for a reader who comes to it. */
export const shouldFetchArticle = (detail: StoredDetail, { language, mayBeOutdated }: Asked) =>
  !detail || mayBeOutdated || (detail.language !== '' && detail.language !== language);

/** It came without its text. Photo stories need none. */
export const isTextMissing = (detail: StoredDetail) =>
  detail !== undefined && !detail.hasDetail && !isPhotoStory(detail);

type Options = {
  articleId: string;
  detail: StoredDetail;
  isCurrent: boolean;
  /** A link may tell of news in it. */
  isFromLink: boolean;
  /** It lies over the article itself, to which the reader comes back. */
  isOpenedFromArticle?: boolean;
};

/** Fetches the article of a page when the reader comes to it; gives back what fetches it anew. */
export function useArticleLoading({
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
  const isOnItsWay = () => stored()?.fetching;
  const arrive = useEffectEvent(() => {
    const mayBeOutdated = isOpening.current && (isFromLink || isStale(stored()));
    isOpening.current = false;
    if (!isOnItsWay() && shouldFetchArticle(detail, { language, mayBeOutdated })) load();
  });
  // What was on its way may come in the script of before: then it is asked for again.
  const loadedLanguage = detail?.language;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them can make what is detail the wrong text
  useEffect(() => {
    if (isCurrent) arrive();
  }, [isCurrent, language, loadedLanguage]);
  const lookForText = useEffectEvent(() => {
    if (!isOnItsWay() && isTextMissing(detail)) load();
  });
  // Once for each time he comes: the publisher may have added it since.
  useEffect(() => {
    if (isCurrent) lookForText();
  }, [isCurrent]);
  return load;
}
