import { StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import { useAdPlaceholder } from '@/Ads/useAdPlaceholder';
import { useSelector } from '@/Store/hooks';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';

/** The ad below the block in that place. Where the publisher has set one slot alone, it serves all. */
export function IssueAdSection({ issueId, place }: { issueId: string; place: number }) {
  const slots = useSelector(({ app }) => app.adConfig.ISSUE_DETAIL) ?? [];
  const slot = slots[place === 0 ? 0 : 1] ?? slots[0];
  const { minHeight, setHeight, collapse } = useAdPlaceholder(`issue/${slot?.adTag}`, slot?.sizes);
  if (!slot?.adTag) return null;
  return (
    <View style={[styles.room, { minHeight }]}>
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
  room: { ...ApplicationStyles.block.marginBottom, justifyContent: 'center' },
});
