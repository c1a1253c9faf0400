import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AdSize, AdSlot } from '@/Backend/DefaultAdConfig';
import { useTranslate } from '@/I18n/translator';
import { BannerAd } from '@/Platform/Ads/ads';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { createAdRequest, getAdTag, getDefaultAdTag } from './adUnits';
import { FallbackAd } from './FallbackAd';
import { useOpenAdLink } from './useOpenAdLink';

type Id = string | number;

export type BannerAdViewProps = Pick<AdSlot, 'adTag'> &
  Partial<Pick<AdSlot, 'sizes' | 'width' | 'height'>> & {
    /** Shows nothing if no ad loads, instead of one of the publisher's own ads. */
    skipFallbackAd?: boolean;
    /** Uses a black background. */
    isPhotoStory?: boolean;
    /** Video ads only play while this is true. */
    isOnScreenCenter?: boolean;
    onAdLoaded?(width: number, height: number): void;
    /** Called if no ad could be loaded and the view stays empty. */
    onNoAd?(): void;

    // Information about the page, which is sent to the ad server.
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

/** Shows a banner ad. The view takes no space until the ad has loaded. */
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
  const openAdLink = useOpenAdLink();
  const [isLoaded, setIsLoaded] = useState(false);
  const [failureCount, setFailureCount] = useState(0);

  const adUnitIds = skipFallbackAd ? [getAdTag(adTag)] : [getAdTag(adTag), getDefaultAdTag(adTag)];
  const adUnitId = adUnitIds.filter((id) => id !== '')[failureCount];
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
      // Android must not flatten this view, because that would remount the loaded ad.
      collapsable={false}
      style={[styles.ad, isPhotoStory && styles.photoStory, !isLoaded && styles.loading]}
    >
      <BannerAd
        key={adUnitId}
        request={createAdRequest(adUnitId, {
          channelId: idToString(page.channelId),
          channelName: page.channelName ?? '',
          articleId: idToString(page.articleId),
          mainCategoryId: idToString(page.mainCategoryId),
          issueId: idToString(page.issueId),
          tags: joinWithCommas(page.tags?.map(({ tagId }) => tagId)),
          categories: joinWithCommas(page.categories),
          viewSizeWidth: String(Metrics.screenWidth),
        })}
        sizes={sizes.length > 0 ? sizes : ANY_SIZE}
        label={t('screenReader.advertisement')}
        playVideo={isOnScreenCenter}
        onAdLoaded={onLoaded}
        onAdFailedToLoad={() => {
          // Keep the loaded ad if only its automatic refresh has failed.
          if (isLoaded) return;
          setFailureCount(failureCount + 1);
          if (skipFallbackAd) onNoAd?.();
        }}
        onAppEvent={openAdLink}
      />
    </View>
  );
}

const idToString = (id: Id = '') => String(id || '');
/** Joins values with commas, because ads on iOS only accept strings as parameters. */
const joinWithCommas = (values: readonly string[] = []) => values.filter(Boolean).join();

const styles = StyleSheet.create({
  ad: { alignSelf: 'center', backgroundColor: Colors.bgGrey },
  photoStory: { backgroundColor: Colors.photoStory.backgroundColor },
  loading: { height: 0, opacity: 0, overflow: 'hidden' },
});
