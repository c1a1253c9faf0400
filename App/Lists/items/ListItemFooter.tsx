import { StyleSheet, View } from 'react-native';
import { FeatureBadge, SponsorContent } from '@/Components/Images/Badges';
import { SupInfo } from '../cards/SupInfo';
import type { ItemFooterProps } from './itemProps';

export const ListItemFooter = ({ isFeatured, isSponsored, ...info }: ItemFooterProps) => (
  <View style={styles.row}>
    {isFeatured && <FeatureBadge />}
    <SupInfo {...info} />
    {isSponsored && <SponsorContent />}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
