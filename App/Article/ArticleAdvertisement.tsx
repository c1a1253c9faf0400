/*
 * Shows the banner for the article slot of the app's ad config, and gives it the article's ID,
 * categories and tags. The placeholder hook supplies the reserved height: a loaded ad replaces it
 * with its own height, and a missing ad collapses it.
 */
import { StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { useAdPlaceholder } from '@/Ads/useAdPlaceholder';
import { useRowVisibility, type VisibilityTracker } from '@/Lists';
import { useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import type { ArticleOrSummary } from './useArticle';

type Props = { article: ArticleOrSummary; visibility: VisibilityTracker; row: number };

/** The ad in an article. Its space is reserved while it loads, so that the text below does not move. */
export function ArticleAdvertisement({ article, visibility, row }: Props) {
  const slot = useSelector(({ app }) => app.adConfig.ARTICLE_DETAIL_DEFAULT);
  const isOnScreenCenter = useRowVisibility(visibility, row) === 'centre';
  // Hooks must run in the same order on every render, so this one stays above the early return and
  // has to accept a missing slot. A `minHeight` of 0 removes the placeholder style, including its
  // margin.
  const { minHeight, setHeight, collapse } = useAdPlaceholder('article', slot?.sizes);
  if (!slot?.adTag) return null;
  return (
    <View style={minHeight > 0 && [styles.placeholder, { minHeight }]}>
      <BannerAdWithText
        {...slot}
        articleId={article.articleId}
        mainCategoryId={article.mainCategoryId}
        tags={article.tags}
        categories={article.categories}
        isOnScreenCenter={isOnScreenCenter}
        skipFallbackAd
        onAdLoaded={(_, height) => setHeight(height)}
        onNoAd={collapse}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { ...ApplicationStyles.block.marginBottom, justifyContent: 'center' },
});
