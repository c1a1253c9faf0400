/*
 * Parses a list of articles and renders each title as a link, one below the other. A tap passes
 * the article's `publishUrl` to the `openLink` function from the block context.
 */
import { View } from 'react-native';
import { fields, list, optional, type Parser, text } from '@/Backend/parsers';
import { LinkText } from '@/Components/Text/LinkText';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { TextSizeOptions, TextWeightOptions } from '@/Themes/textStyles';
import { useOpenLink } from './BlockContext';
import { fontSizeStyleForDetail, useFontScale } from './fontScale';

/**
 * A missing list becomes an empty one, but within an entry neither the title nor the URL has a
 * fallback.
 */
export const parseRelatedArticles = fields({
  articles: optional(list(fields({ data: fields({ title: text, publishUrl: text }) })), []),
});

/** Links to related articles inside a text. */
export function RelatedArticlesBlock({
  content: { articles },
}: {
  content: Parser.Output<typeof parseRelatedArticles>;
}) {
  const style = useThemeStyle(styles);
  const size = fontSizeStyleForDetail(useFontScale());
  const openLink = useOpenLink();
  // Without this, an empty list would still leave the column's bottom margin in the article. The
  // hooks above must run before it.
  if (articles.length === 0) return null;
  return (
    <View style={style.column}>
      {articles.map(({ data: { title, publishUrl } }, at) => (
        <LinkText
          key={`title ${String(at)}`}
          allowFontScaling={false}
          style={[style.title, size]}
          onPress={() => openLink(publishUrl)}
        >
          {title}
        </LinkText>
      ))}
    </View>
  );
}

/**
 * `gap` separates only neighboring titles, so the last one is followed by just the block's margin.
 */
const styles = StyleFactory.createStyle(({ textStyleFactory }) => ({
  column: {
    ...ApplicationStyles.block.marginBottom,
    gap: 10,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
  },
  title: textStyleFactory({
    size: TextSizeOptions.p1,
    weight: TextWeightOptions.bold,
    color: 'link',
  }),
}));
