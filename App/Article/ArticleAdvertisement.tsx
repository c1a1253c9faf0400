import { useState } from 'react';
import { View } from 'react-native';
import { useAdRoom } from '@/Ads/adRoom';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import type { KnownArticle } from './useArticle';

type Props = { slot: AdSlot; article: KnownArticle; isOnScreenCenter: boolean };

const { marginBottom } = ApplicationStyles.block.marginBottom;

/** The ad in an article. The text leaves as much room for it as the last one took; where none comes, none. */
export function ArticleAdvertisement({ slot, article, isOnScreenCenter }: Props) {
  const [isLoaded, setLoaded] = useState(false);
  const { minHeight, fill, close } = useAdRoom('article');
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
