import { useCallback, useDeferredValue, useState } from 'react';
import { View } from 'react-native';
import { barHeight } from '@/Comments/views';
import { Pager } from '@/Components/Pager/Pager';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { useIsPainted } from '@/Platform/BrowserOnly/useIsPainted';
import { useTextTracking } from '@/Reading/views';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ArticleBars } from './ArticleBars';
import { ArticlePage } from './ArticlePage';
import { createArticleTracking } from './ArticleTracking';
import { IsPagerMovingContext } from './PagerTextPage';
import { useArticlePages } from './useArticlePages';

/** The article that was tapped, and a swipe away those beside it in its list. */
export function ArticleDetailScreen() {
  const style = useThemeStyle(styles);
  const { params = {} } = useScreen<'ArticleDetail'>();
  const { pages, selected, select } = useArticlePages(params);
  const [isPagerMoving, setIsPagerMoving] = useState(false);
  const reports = useTextTracking(createArticleTracking);
  // The article itself comes first, its neighbours when there is time.
  const offscreenPageLimit = useDeferredValue(1, 0);
  const isPainted = useIsPainted();

  const renderPage = useCallback(
    (at: number, current: number) => {
      const page = pages[at];
      return (
        page && (
          <ArticlePage
            page={page}
            isCurrent={at === current}
            isOnlyPage={pages.length === 1}
            isFromLink={params.openViaDeeplink !== undefined}
            reports={reports}
          />
        )
      );
    },
    [pages, params.openViaDeeplink, reports],
  );
  const handlePageChange = (page: number, from: number) => {
    reports.swipe(pages[from], pages[page], page < from);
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
              getPageKey={(at) => pages[at]?.articleId ?? ''}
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
      <View collapsable={false} style={[style.frame, isPagerMoving && style.ofPageBefore]}>
        {isPainted && article && (
          <ArticleBars key={article.articleId} page={article} reports={reports} />
        )}
      </View>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  pages: { flex: 1 },
  frame: { minHeight: barHeight },
  // A tap would be meant for the next one.
  ofPageBefore: { pointerEvents: 'none' },
}));
