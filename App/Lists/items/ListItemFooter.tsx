/*
 * Lines up the badges and the info line of a list item in one row; whatever props remain after the
 * two flags are passed on unchanged to InfoLine.
 */
import { StyleSheet, View } from 'react-native';
import { FeatureBadge, SponsorContent } from '@/Components/Images/Badges';
import { InfoLine } from '../cards/InfoLine';
import type { ItemFooterProps } from './itemProps';

export const ListItemFooter = ({ isFeatured, isSponsored, ...info }: ItemFooterProps) => (
  <View style={styles.row}>
    {isFeatured && <FeatureBadge />}
    <InfoLine {...info} />
    {isSponsored && <SponsorContent />}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
