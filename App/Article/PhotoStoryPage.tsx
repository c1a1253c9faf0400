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
import { TextPageInPager } from './TextPageInPager';
import type { ArticleOrSummary } from './useArticle';

type Props = {
  story: ArticleOrSummary;
  /** True if the full story has loaded, not only its summary. */
  isLoaded: boolean;
  /** Why the story could not be loaded. */
  problem: string | null;
  /** True if there is no other article to swipe to. */
  isOnlyPage: boolean;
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

/** A photo story in the article pager. When the user swipes to this page, the screen with the photos opens. */
export function PhotoStoryPage({ story, isLoaded, problem, isOnlyPage, onLoad }: Props) {
  const { articleId } = story;
  const isFocused = useIsPageFocused();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [isOpened, setOpened] = useState(false);
  const open = useCallback(() => {
    dispatch(navigate('PhotoStoryV2', { articleId, ...(isOnlyPage && { isFromDeepLink: true }) }));
  }, [dispatch, articleId, isOnlyPage]);
  const openOnce = useEffectEvent(() => {
    open();
    setOpened(true);
  });
  // If there is no other article to swipe to, this page closes when the user closes the photos.
  const closeIfOnlyPage = useEffectEvent(() => {
    if (isOnlyPage) dispatch(back(key));
  });
  useEffect(() => {
    if (!isFocused) return;
    if (isOpened) return closeIfOnlyPage();
    const timer = setTimeout(() => openOnce(), 200);
    return () => clearTimeout(timer);
  }, [isFocused, isOpened]);

  // Retry only while this page is focused. The screen with the photos has its own retry.
  useRetryOnReconnect({ isLoading: !isFocused || problem === null, problem }, onLoad);

  const [visibility] = useState(createVisibilityTracker);
  const comments = useCommentRows(key, isLoaded && isOpened && !isOnlyPage ? story : undefined);
  const rows = useMemo(
    () => buildRows(sections, { story, comments: comments.rows, open }),
    [story, comments.rows, open],
  );
  return (
    <TextPageInPager
      articleId={articleId}
      rows={rows}
      visibility={visibility}
      tracking={noTracking}
      onRefresh={() => {
        onLoad();
        comments.reload();
      }}
    />
  );
}
