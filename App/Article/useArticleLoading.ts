import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { isPhotoStory } from '@/News';
import { isStale } from '@/Reading';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { ArticleActions, type StoredArticle } from './ArticleRedux';

type Held = StoredArticle['detail'];
type Asked = { language: string; mayBeNewer: boolean };

/** Whether an article has to be fetched for a reader who comes to it. */
export const isFetchNeeded = (held: Held, { language, mayBeNewer }: Asked) =>
  !held || mayBeNewer || (held.language !== '' && held.language !== language);

/** It came without its text. Photo stories need none. */
export const isTextMissing = (held: Held) =>
  held !== undefined && !held.hasDetail && !isPhotoStory(held);

type Options = {
  articleId: string;
  held: Held;
  isCurrent: boolean;
  /** A link may tell of news in it. */
  isFromLink: boolean;
  /** It lies over the article itself, to which the reader comes back. */
  isWithinArticle?: boolean;
};

/** Fetches the article of a page when the reader comes to it; gives back what fetches it anew. */
export function useArticleLoading({
  articleId,
  held,
  isCurrent,
  isFromLink,
  isWithinArticle = false,
}: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const load = useCallback(
    () => dispatch(ArticleActions.articleRequest(articleId)),
    [dispatch, articleId],
  );

  const language = useSelector((state) => state.language.current);
  const isOpening = useRef(!isWithinArticle);
  const stored = () => getState().article.get(articleId);
  const isOnItsWay = () => stored()?.fetching;
  const arrive = useEffectEvent(() => {
    const mayBeNewer = isOpening.current && (isFromLink || isStale(stored()));
    isOpening.current = false;
    if (!isOnItsWay() && isFetchNeeded(held, { language, mayBeNewer })) load();
  });
  // What was on its way may come in the script of before: then it is asked for again.
  const heldLanguage = held?.language;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them can make what is held the wrong text
  useEffect(() => {
    if (isCurrent) arrive();
  }, [isCurrent, language, heldLanguage]);
  const lookForText = useEffectEvent(() => {
    if (!isOnItsWay() && isTextMissing(held)) load();
  });
  // Once for each time he comes: the publisher may have added it since.
  useEffect(() => {
    if (isCurrent) lookForText();
  }, [isCurrent]);
  return load;
}
