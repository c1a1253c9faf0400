/*
 * Shows category, tags and time in one row and leaves out the parts that are empty. The tags take
 * the free width if there are any, otherwise the category does. The separator belongs to the
 * category's text, so it only appears when both are present.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';
import type { Tag } from './cardProps';

type Props = { mainCategory?: string; publishTime?: string; tags?: readonly Tag[] };

/** The line under a title: 财经 | 港股  基金  3小时前 */
export function InfoLine({ mainCategory, publishTime, tags = [] }: Props) {
  // Missing and blank names are dropped before joining, so they leave no gaps: ' 港股 ', '' and '基金'
  // become two names with two non-breaking spaces between them.
  const tagText = tags
    .map(({ tagName }) => tagName?.trim())
    .filter(Boolean)
    .join('\u00a0\u00a0');
  const line = { numberOfLines: 1, allowFontScaling: false };
  return (
    <View style={styles.row}>
      {!!mainCategory && (
        <Text {...line} style={[styles.category, !tagText && styles.fill]}>
          {mainCategory}
          {!!tagText && '\u00a0|\u00a0'}
        </Text>
      )}
      {!!tagText && (
        <Text {...line} style={[styles.tags, styles.fill]}>
          {tagText}
        </Text>
      )}
      {!!publishTime && (
        <Text {...line} style={styles.time}>
          {publishTime}
        </Text>
      )}
    </View>
  );
}

/**
 * Truncated to a whole number: a ratio of 1.13 gives 22.6, so 22.
 */
const text = {
  ...getTypefaceStyle('PingFangSC-Regular'),
  fontSize: 12,
  lineHeight: Math.trunc(20 * Metrics.listItem.titleRatio),
};

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  category: { ...text, flexShrink: 1, color: Colors.vx_supInfoMainCategory },
  tags: { ...text, color: Colors.vx_supInfoMark },
  time: {
    ...text,
    flexShrink: 0,
    fontSize: 10,
    marginLeft: 6,
    marginRight: 9,
    color: Colors.vx_supInfoMark,
  },
  /** Fills the remaining width, so that the times of all rows are aligned. */
  fill: { flex: 1 },
});
