/*
 * Tells the member how many points expire next and on what date, in a small bubble whose pointer
 * touches the balance above. The translated sentence is split at the number so that the number
 * alone can be highlighted.
 */
import { StyleSheet, Text, View } from 'react-native';
import { parseServerDate, utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';

/** How many points expire next, and when. Shown below the balance. */
export function ExpiryNotice({ points, date }: { points: number; date: string }) {
  const t = useTranslate();
  const expiredDateText = utcToLocalDateTime(parseServerDate(date), t('dateFormat'));
  // Without a date text the sentence would be incomplete, so nothing is shown.
  if (!expiredDateText) return null;
  // The spaces belong to the separator: 5 points must not match inside "2025". Translations
  // therefore need a space on both sides of the number.
  const amount = ` ${points} `;
  const [before, ...after] = t('payPointExpiredDateMessage', {
    expiredPoint: points,
    expiredDateText,
  }).split(amount);
  return (
    <View style={styles.notice}>
      <View style={styles.pointer} />
      <View style={styles.pill}>
        <Text allowFontScaling={false} style={styles.text}>
          {before}
          <Text style={styles.amount}>{amount}</Text>
          {after.join(amount)}
        </Text>
      </View>
    </View>
  );
}

/**
 * The pointer is a box without size whose transparent side borders leave a triangle of the bottom
 * border.
 */
const styles = StyleSheet.create({
  notice: { alignItems: 'flex-start' },
  pointer: {
    width: 0,
    height: 0,
    marginLeft: 16,
    borderLeftWidth: 4,
    borderRightWidth: 4,
    borderBottomWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: Colors.lightBlue,
  },
  pill: {
    height: 22,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: Colors.lightBlue,
  },
  text: { ...getTypefaceStyle('PingFangSC-Regular'), fontSize: 12, color: Colors.white },
  amount: { ...getTypefaceStyle('PingFangSC-Medium'), fontSize: 16, color: Colors.highlightYellow },
});
