/*
 * Picks an ad slot from the app's ad config by block position and shows a banner in a container
 * whose minimum height comes from the placeholder hook. The banner reports its height or the lack
 * of an ad back to that hook.
 */
import { StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { useAdPlaceholder } from '@/Ads/useAdPlaceholder';
import { useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';

/** The ad below a block. If the ad config has only one ad slot for issues, all blocks use it. */
export function IssueAdSection({ issueId, blockIndex }: { issueId: string; blockIndex: number }) {
  const slots = useSelector(({ app }) => app.adConfig.ISSUE_DETAIL) ?? [];
  // With two slots, block 0 gets slots[0] and blocks 1 and 4 both get slots[1]. With an empty
  // config the slot is undefined.
  const slot = slots[blockIndex === 0 ? 0 : 1] ?? slots[0];
  // This hook has to run before the early return below, so it must cope with an undefined slot.
  const { minHeight, setHeight, collapse } = useAdPlaceholder(`issue/${slot?.adTag}`, slot?.sizes);
  if (!slot?.adTag) return null;
  return (
    <View style={[styles.container, { minHeight }]}>
      <BannerAdWithText
        adTag={slot.adTag}
        sizes={slot.sizes}
        issueId={issueId}
        skipFallbackAd
        onAdLoaded={(_, height) => setHeight(height)}
        onNoAd={collapse}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { ...ApplicationStyles.block.marginBottom, justifyContent: 'center' },
});
