/*
 * Renders the top of an article for both list summaries and full articles. A summary lacks some of
 * the data, so blank lines of the same style hold the place of the authors and the update time,
 * and the text below doesn't jump when the full article arrives. The badge decides for itself
 * whether it is shown.
 */
import { Image, Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { SponsorBadges } from '@/Lists';
import { type Article, SHOPPING_GUIDE_CATEGORY } from '@/News';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { article: Article & { lastModifyTime?: number | null } };

/** Sponsor badge, title, authors and dates. */
export function ArticleHeader({ article }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { title, authors, publishTime, lastModifyTime } = article;
  // The later of the two times, so an article never appears to be updated before it was published.
  // With a `lastModifyTime` of null, the publish time is used. If both are missing the result is
  // 0, and the update line is left out.
  const updated = Math.max(lastModifyTime ?? 0, publishTime ?? 0);
  // Called even when `updated` is 0, because a hook can't be called conditionally.
  const age = useTimeAgo(updated, 'dateFormatWithHour');
  // Empty if there are no authors. A full article then shows no author line at all, while a
  // summary shows a blank one.
  const names = authors.map(({ publishName }) => publishName).join(' , ');
  // Summaries from lists have no authors and no `lastModifyTime`. Reserve space for them until the article loads.
  const isSummary = lastModifyTime === undefined;
  // A summary is recognized by an undefined `lastModifyTime`. In a full article, a missing time is
  // parsed as null instead, so it doesn't count as a summary.
  return (
    <View style={style.box}>
      <CategoryBadge article={article} />
      <Text allowFontScaling={false} style={style.title} {...testProps('articleDetail-title-text')}>
        {title}
      </Text>
      {(names !== '' || isSummary) && (
        <Text allowFontScaling={false} style={style.authors}>
          {names === '' ? ' ' : `${t('author')}：${names}`}
        </Text>
      )}
      <View style={style.times}>
        {!!publishTime && (
          <View style={style.published}>
            <Image source={Images.icoTime} style={style.clock} />
            <Text allowFontScaling={false} style={style.time}>
              {utcToLocalDateTime(publishTime, t('dateFormatWithHour'))}
            </Text>
          </View>
        )}
        {updated > 0 && (
          <Text allowFontScaling={false} style={style.time}>
            {isSummary ? ' ' : `${t('lastmodifyTime')} : ${age}`}
          </Text>
        )}
      </View>
      <View style={style.line} />
    </View>
  );
}

/**
 * Returns null for ordinary articles, so that no empty row with a margin is left above the title.
 */
function CategoryBadge({ article: { mainCategoryId, mainCategory, isSponsored } }: Props) {
  const style = useThemeStyle(styles);
  const { ShopArticleImageWithText, SponsorImageWithText } = SponsorBadges;
  // The shopping guide takes precedence: an article that is also sponsored gets only the shop
  // badge, with the category name as its text.
  const isShopArticle = mainCategoryId === SHOPPING_GUIDE_CATEGORY;
  if (!isShopArticle && !isSponsored) return null;
  return (
    <View style={style.badge}>
      {isShopArticle ? <ShopArticleImageWithText text={mainCategory} /> : <SponsorImageWithText />}
    </View>
  );
}

/**
 * Shared by the author and time styles. The fixed line height lets a line with a single space take
 * as much room as a line of text.
 */
const small = { ...getTypefaceStyle('PingFangSC-Regular'), fontSize: 14, lineHeight: 16 };

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  box: {
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
    marginTop: 15,
    marginBottom: 20,
  },
  badge: { flexDirection: 'row', marginBottom: 8 },
  title: { ...style.h1, marginBottom: 8 },
  authors: { ...small, color: Colors.vx_supInfoMainCategory, marginBottom: 8 },
  times: { marginBottom: 16 },
  published: { flexDirection: 'row', alignItems: 'center' },
  clock: { width: 16, height: 16, marginTop: 2, marginRight: 6 },
  time: { ...small, color: Colors.grey400, marginTop: 2 },
  line: { height: 1, backgroundColor: colors.divider },
}));
