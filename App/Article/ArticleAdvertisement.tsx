import { useState } from 'react';
import { View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import type { KnownArticle } from './useArticle';

type Props = { slot: AdSlot; article: KnownArticle; isOnScreenCenter: boolean };

/** The ad in an article. Where none comes there is no gap. */
export function ArticleAdvertisement({ slot, article, isOnScreenCenter }: Props) {
  const [isLoaded, setLoaded] = useState(false);
  return (
    <View style={isLoaded && ApplicationStyles.block.marginBottom}>
      <BannerAdWithText
        {...slot}
        articleId={article.articleId}
        mainCategoryId={article.mainCategoryId}
        tags={article.tags.map(({ tagName }) => tagName)}
        categories={article.categories}
        isOnScreenCenter={isOnScreenCenter}
        skipFallbackAd
        onAdLoaded={() => setLoaded(true)}
      />
    </View>
  );
}
