import { StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = { page: PageOf<'ad'>; facts: ViewerProps['adFacts']; isSeen: boolean };

export const AdPage = ({ page, facts, isSeen }: Props) => (
  <View style={styles.page}>
    <BannerAdWithText {...page.ad} {...facts} isPhotoStory isOnScreenCenter={isSeen} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
