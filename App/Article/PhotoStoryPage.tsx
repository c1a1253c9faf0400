import {
  type ReactElement,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';
import { useCommentRows } from '@/Comments/views';
import { Button } from '@/Components/Button';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { createVisibilityTracker } from '@/Lists';
import { back, navigate } from '@/Navigation/actions';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { buildRows, noTracking, type Section } from '@/Reading/views';
import { useDispatch } from '@/Store/hooks';
import { ArticleHeader } from './ArticleHeader';
import { ArticleMainImage } from './ArticleMainImage';
import { PagerTextPage } from './PagerTextPage';
import type { ArticleOrSummary } from './useArticle';

type Props = {
  story: ArticleOrSummary;
  /** The story is here, not its summary alone. */
  isLoaded: boolean;
  /** Why it is not. */
  problem: string | null;
  /** There is no other article to turn to. */
  isOnlyPage: boolean;
  /** Fetches it anew. */
  onLoad: () => void;
};

type PageContent = { story: ArticleOrSummary; comments: readonly ReactElement[]; open: () => void };

const sections: Record<string, Section<PageContent>> = {
  head: ({ story, open }) => (
    <Button label={story.title} activeOpacity={1} onPress={open}>
      <ArticleMainImage article={story} />
      <ArticleHeader article={story} />
    </Button>
  ),
  comments: ({ comments }) => comments,
};

/**
 * A photo story among articles. It has a screen of its own, which opens when the reader comes to it. Back
 * from there he finds its comments and turns on to the next article, or goes on back where there is none.
 */
export function PhotoStoryPage({ story, isLoaded, problem, isOnlyPage, onLoad }: Props) {
  const { articleId } = story;
  const isSeen = useIsPageFocused();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [isOpened, setOpened] = useState(false);
  const open = useCallback(() => {
    dispatch(navigate('PhotoStoryV2', { articleId, ...(isOnlyPage && { isFromDeepLink: true }) }));
  }, [dispatch, articleId, isOnlyPage]);
  const arrive = useEffectEvent(() => {
    open();
    setOpened(true);
  });
  const comeBack = useEffectEvent(() => {
    if (isOnlyPage) dispatch(back(key));
  });
  useEffect(() => {
    if (!isSeen) return;
    if (isOpened) return comeBack();
    const timer = setTimeout(() => arrive(), 200);
    return () => clearTimeout(timer);
  }, [isSeen, isOpened]);

  // While the pictures lie over it, their own screen asks again.
  useRetryOnReconnect({ isLoading: !isSeen || problem === null, problem }, onLoad);

  const [visibility] = useState(createVisibilityTracker);
  const comments = useCommentRows(key, isLoaded && isOpened && !isOnlyPage ? story : undefined);
  const rows = useMemo(
    () => buildRows(sections, { story, comments: comments.rows, open }),
    [story, comments.rows, open],
  );
  return (
    <PagerTextPage
      articleId={articleId}
      rows={rows}
      visibility={visibility}
      reports={noTracking}
      onRefresh={() => {
        onLoad();
        comments.reload();
      }}
    />
  );
}
