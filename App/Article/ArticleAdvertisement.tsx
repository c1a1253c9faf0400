import { useState } from 'react';
import { View } from 'react-native';
import { useAdRoom } from '@/Ads/adRoom';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { useSight, type Visibility } from '@/Lists';
import { useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import type { KnownArticle } from './useArticle';

type Props = { article: KnownArticle; visibility: Visibility; row: number };

const { marginBottom } = ApplicationStyles.block.marginBottom;

/** The ad in an article. The text leaves as much room for it as the last one took; where none comes, none. */
export function ArticleAdvertisement({ article, visibility, row }: Props) {
  const slot = useSelector(({ app }) => app.adConfig.ARTICLE_DETAIL_DEFAULT);
  const isOnScreenCenter = useSight(visibility, row) === 'centre';
  const [isLoaded, setLoaded] = useState(false);
  const { minHeight, fill, close } = useAdRoom('article');
  if (!slot) return null;
  return (
    <View style={isLoaded ? { marginBottom } : minHeight !== undefined && { minHeight }}>
      <BannerAdWithText
        {...slot}
        articleId={article.articleId}
        mainCategoryId={article.mainCategoryId}
        tags={article.tags.map(({ tagName }) => tagName)}
        categories={article.categories}
        isOnScreenCenter={isOnScreenCenter}
        skipFallbackAd
        onAdLoaded={(_, height) => {
          fill(height + marginBottom);
          setLoaded(true);
        }}
        onNoAd={close}
      />
    </View>
  );
}
