import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AdSize, AdSlot } from '@/Backend/DefaultAdConfig';
import { useTranslate } from '@/I18n/translator';
import { BannerAd } from '@/Platform/Ads/ads';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { getAdTag, getDefaultAdTag, requestOf } from './adUnits';
import { FallbackAd } from './FallbackAd';
import { useAdLinks } from './useAdLinks';

type Id = string | number;

export type BannerAdViewProps = Pick<AdSlot, 'adTag'> &
  Partial<Pick<AdSlot, 'sizes' | 'width' | 'height'>> & {
    /** Where no ad comes, nothing stands; else one of the publisher's own. */
    skipFallbackAd?: boolean;
    /** Stands on black. */
    isPhotoStory?: boolean;
    /** A film in the ad plays only there. */
    isOnScreenCenter?: boolean;
    onAdLoaded?(width: number, height: number): void;
    /** Nothing stands here now. */
    onNoAd?(): void;

    // What the ad server is told of the page.
    channelId?: Id;
    channelName?: string;
    articleId?: Id;
    mainCategoryId?: Id;
    issueId?: Id;
    tags?: readonly { tagId: string }[];
    categories?: readonly string[];
  };

const ANY_SIZE: readonly AdSize[] = [
  [0, 0],
  [0, 0],
];

/** An ad, as large as the one that comes. Until then, and when none does, it takes no room. */
export function BannerAdView({
  adTag,
  sizes = [],
  width = 0,
  height = 0,
  skipFallbackAd = false,
  isPhotoStory = false,
  isOnScreenCenter = false,
  onAdLoaded,
  onNoAd,
  ...page
}: BannerAdViewProps) {
  const t = useTranslate();
  const followLink = useAdLinks();
  const [isLoaded, setIsLoaded] = useState(false);
  const [failures, setFailures] = useState(0);

  const units = skipFallbackAd ? [getAdTag(adTag)] : [getAdTag(adTag), getDefaultAdTag(adTag)];
  const adUnitId = units.filter((unit) => unit !== '')[failures];
  const onLoaded = (...size: AdSize) => {
    setIsLoaded(true);
    onAdLoaded?.(...size);
  };

  if (!adUnitId) {
    if (skipFallbackAd) return null;
    return <FallbackAd size={sizes[0] ?? [width, height]} onAdLoaded={onLoaded} />;
  }
  return (
    <View
      // Android would take the ad off, and put it back, as soon as it has come.
      collapsable={false}
      style={[styles.ad, isPhotoStory && styles.onBlack, !isLoaded && styles.waiting]}
    >
      <BannerAd
        key={adUnitId}
        request={requestOf(adUnitId, {
          channelId: idText(page.channelId),
          channelName: page.channelName ?? '',
          articleId: idText(page.articleId),
          mainCategoryId: idText(page.mainCategoryId),
          issueId: idText(page.issueId),
          tags: listText(page.tags?.map(({ tagId }) => tagId)),
          categories: listText(page.categories),
          viewSizeWidth: String(Metrics.screenWidth),
        })}
        sizes={sizes.length > 0 ? sizes : ANY_SIZE}
        label={t('screenReader.advertisement')}
        playVideo={isOnScreenCenter}
        onAdLoaded={onLoaded}
        onAdFailedToLoad={() => {
          // An ad that stands stays when the server has no newer one.
          if (isLoaded) return;
          setFailures(failures + 1);
          if (skipFallbackAd) onNoAd?.();
        }}
        onAppEvent={followLink}
      />
    </View>
  );
}

const idText = (id: Id = '') => String(id || '');
/** iPhones take texts alone. */
const listText = (values: readonly string[] = []) => values.filter(Boolean).join();

const styles = StyleSheet.create({
  ad: { alignSelf: 'center', backgroundColor: Colors.bgGrey },
  onBlack: { backgroundColor: Colors.photoStory.backgroundColor },
  waiting: { height: 0, opacity: 0, overflow: 'hidden' },
});
