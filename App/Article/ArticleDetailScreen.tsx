/*
 * Lays out the article pages above a shared header and action bar. `useArticlePages` supplies the
 * pages and the selected index, and a page change in the pager is first reported and then
 * selected, which gives the bar its new article. While the pager moves, the pages learn of it
 * through a context and the bar ignores taps. A single article is rendered directly, without a
 * pager.
 */
import { useCallback, useDeferredValue, useState } from 'react';
import { View } from 'react-native';
import { barHeight } from '@/Comments/views';
import { Pager } from '@/Components/Pager/Pager';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { useIsComponentPainted } from '@/Platform/BrowserOnly/useIsComponentPainted';
import { useTextTracking } from '@/Reading/views';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ArticlePage } from './ArticlePage';
import { createArticleTracking } from './ArticleTracking';
import { HeaderAndActionBar } from './HeaderAndActionBar';
import { IsPagerMovingContext } from './TextPageInPager';
import { useArticlePages } from './useArticlePages';

/** Shows the tapped article. The user can swipe to the other articles of the same list. */
export function ArticleDetailScreen() {
  const style = useThemeStyle(styles);
  const { params = {} } = useScreen<'ArticleDetail'>();
  const { pages, selected, select } = useArticlePages(params);
  const [isPagerMoving, setIsPagerMoving] = useState(false);
  const tracking = useTextTracking(createArticleTracking);
  // Render the current page first, then the adjacent pages with low priority.
  const offscreenPageLimit = useDeferredValue(1, 0);
  // The header and action bar wait for this, so the article itself is painted first.
  const isPainted = useIsComponentPainted();

  // Memoized so that the pager gets a new function only when the pages, the link parameter or the
  // tracking change. The current page therefore comes in as an argument instead of being read from
  // `selected`.
  const renderPage = useCallback(
    (index: number, current: number) => {
      // An index outside the list gives undefined, and nothing is rendered. This also covers
      // `renderPage(0, 0)` with an empty list.
      const page = pages[index];
      return (
        page && (
          <ArticlePage
            page={page}
            isCurrent={index === current}
            isOnlyPage={pages.length === 1}
            isFromLink={params.openViaDeeplink !== undefined}
            tracking={tracking}
          />
        )
      );
    },
    [pages, params.openViaDeeplink, tracking],
  );
  // The last argument of `swipe` is true when going back: from page 3 to page 2 it is `2 < 3`.
  const handlePageChange = (page: number, from: number) => {
    tracking.swipe(pages[from], pages[page], page < from);
    select(page);
  };
  const article = pages[selected];
  return (
    <View style={style.screen}>
      <View style={style.pages}>
        {pages.length > 1 ? (
          <IsPagerMovingContext value={isPagerMoving}>
            <Pager
              count={pages.length}
              getPageKey={(index) => pages[index]?.articleId ?? ''}
              initialPage={selected}
              offscreenPageLimit={offscreenPageLimit}
              renderPage={renderPage}
              onChange={handlePageChange}
              onMove={setIsPagerMoving}
            />
          </IsPagerMovingContext>
        ) : (
          renderPage(0, 0)
        )}
        <ToastContainer />
      </View>
      <View collapsable={false} style={[style.bars, isPagerMoving && style.disabled]}>
        {isPainted && article && (
          <HeaderAndActionBar key={article.articleId} page={article} tracking={tracking} />
        )}
      </View>
    </View>
  );
}

/**
 * `bars` has a minimum height because it is empty at first. Without it, the pages above would
 * shrink when the bar appears.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  pages: { flex: 1 },
  bars: { minHeight: barHeight },
  // During a swipe, the header and the action bar still belong to the previous article, so they ignore taps.
  disabled: { pointerEvents: 'none' },
}));
