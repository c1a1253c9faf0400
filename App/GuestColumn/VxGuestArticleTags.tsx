/*
 * Splits the comma-separated `tag` text of a post and shows the parts as outlined labels in a row
 * that wraps.
 */
import { Text, View } from 'react-native';
import type { VxGuest } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * A `tag` of 'news,travel' gives two labels. Their keys come from the position and not from the
 * text, as a tag that occurs twice would otherwise give duplicate keys.
 */
export function VxGuestArticleTags({ post }: { post: VxGuest }) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.row}>
      {post.tag.split(',').map((tag, at) => (
        <View key={`tag ${String(at)}`} style={style.label}>
          <Text allowFontScaling={false} style={style.text}>
            {tag}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `maxWidth` keeps a long tag within the row, so its text wraps inside the label. `rowGap`
 * separates the lines.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 10,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
    marginTop: 40,
  },
  label: {
    maxWidth: '100%',
    marginRight: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: colors.secondaryText,
  },
  text: { ...style.meta1, fontSize: 12, lineHeight: 20, paddingHorizontal: 10 },
}));
