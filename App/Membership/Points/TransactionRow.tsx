/*
 * Renders one transaction: an icon for its direction, the description with the time below it, and
 * the amount on the right. The direction is looked up once, and the result supplies both the icon
 * and the sign in front of the amount. The texts take the remaining width, while the amount keeps
 * its own.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import type { TransactionItem } from './CurrencyParsers';

/**
 * The keys are the direction values of the transactions. A lookup with any other value gives
 * `undefined`, and the row then has neither an icon nor a sign.
 */
const directionStyles = new Map<string, { symbol: string; icon: BundledImage }>([
  ['in', { symbol: '+', icon: Images.icoTransactionIn }],
  ['out', { symbol: '-', icon: Images.icoTransactionOut }],
]);

/**
 * Because of `memo`, a row renders again only if it gets a different `item` object or a hook
 * inside it changes. Adding a page therefore needn't render the existing rows again, as long as
 * their items stay the same objects.
 */
export const TransactionRow = memo(({ item }: { item: TransactionItem }) => {
  const t = useTranslate();
  const directionStyle = directionStyles.get(item.direction);
  return (
    <View style={styles.row}>
      <View style={styles.details}>
        {directionStyle && <Image source={directionStyle.icon} style={styles.icon} />}
        <View style={styles.texts}>
          <Text allowFontScaling={false} style={styles.description}>
            {item.description}
          </Text>
          <Text allowFontScaling={false} style={styles.time}>
            {utcToLocalDateTime(item.createdAtTs, t('dateFormatWithHour'))}
          </Text>
        </View>
      </View>
      <Text allowFontScaling={false} numberOfLines={1} style={styles.amount}>
        {t('transactionAmount', {
          directionSymbol: directionStyle?.symbol ?? '',
          amountDisplay: Math.floor(item.amount),
        })}
      </Text>
    </View>
  );
});

/**
 * `flex: 1` on the details and `flexShrink: 0` on the amount belong together: a long description
 * wraps instead of squeezing the amount, which is limited to one line.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingVertical: Metrics.spaceHorizontal,
    paddingHorizontal: Metrics.spaceHorizontal,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.grey500,
    backgroundColor: Colors.white,
  },
  details: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 28, height: 28, marginRight: Metrics.spaceHorizontal },
  texts: { flex: 1 },
  description: CommonStyles.display05CellTxtPrimary,
  time: { ...CommonStyles.display06CellTxtSecondary, fontSize: 12, textAlign: 'left' },
  amount: { ...CommonStyles.btn20CellToggle, flexShrink: 0, marginBottom: 2, marginLeft: 8 },
});
