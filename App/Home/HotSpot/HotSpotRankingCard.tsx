import { Image, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { Ranking } from './Ranking';

type Props = {
  title: string;
  /** The articles that the card shows. */
  data: Ranking['items'];
  isExpanded: boolean;
  onExpandPress: () => void;
  /** Background color of the rank numbers: a key of `badgeColors`, such as "rankNews-1". */
  indexColor: string;
};

/** A card with the numbered articles of a ranking. A tap on a row opens the article. */
export function HotSpotRankingCard({ title, data, isExpanded, onExpandPress, indexColor }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { navigate } = useNavigation();
  const color = badgeColors[indexColor];
  const label = t(isExpanded ? 'hotSpotClickClose' : 'hotSpotClickOpen');
  return (
    <View style={style.card}>
      <View style={style.header}>
        <View style={style.line} />
        <Text numberOfLines={1} allowFontScaling={false} role="heading" style={style.title}>
          {title}
        </Text>
        <View style={style.line} />
      </View>
      {data.map(({ id, data: { title: headline } }, index) => (
        <Button
          key={id}
          label={`${index + 1} ${headline}`}
          style={[style.row, !isExpanded && style.collapsedRow]}
          onPress={() => navigate('ArticleDetail', { articleId: id })}
        >
          <View style={[style.badge, { backgroundColor: color }]}>
            <Text allowFontScaling={false} style={[style.number, color && style.numberOnColor]}>
              {index + 1}
            </Text>
          </View>
          <Text numberOfLines={2} allowFontScaling={false} style={style.headline}>
            {headline}
          </Text>
        </Button>
      ))}
      <Button label={label} style={style.footer} onPress={onExpandPress}>
        <Text allowFontScaling={false} style={style.more}>
          {label}
        </Text>
        <Image source={isExpanded ? Images.expand_up : Images.expand_down} style={style.icon} />
      </Button>
    </View>
  );
}

const badgeColors: Partial<Record<string, string>> = {
  'rankNews-1': 'rgb(225,74,32)',
  'rankNews-2': 'rgb(225,103,32)',
  'rankNews-3': 'rgb(250,173,22)',
  'rankNews-4': 'rgb(225,175,32)',
};

const { titleLineHeight } = Metrics.listItem;
const space = Metrics.spaceVertical;
const headerHeight = 30 + 2 * space;
const rowHeight = 2 * titleLineHeight + 2 * space + 1;
const footerHeight = 16 + 4 + 16 + 2 * space;

/** Calculates the height of a card. The height is fixed, because the texts ignore the device's font size. */
export const getCardHeight = (rowCount: number) =>
  headerHeight + rowCount * rowHeight + footerHeight;

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  card: {
    flex: 1,
    marginHorizontal: space,
    paddingHorizontal: space,
    backgroundColor: colors.background,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: headerHeight,
  },
  // The decorative lines beside the title shrink on narrow screens, so that the title fits.
  line: {
    flex: 1,
    maxWidth: 84,
    height: 1,
    marginHorizontal: 10,
    backgroundColor: colors.primaryText,
  },
  title: {
    ...style.p1,
    flexShrink: 1,
    fontSize: 20,
    lineHeight: 30,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: rowHeight,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  // All cards have the same height. In a card with fewer rows, the rows grow to fill the height.
  collapsedRow: { flexGrow: 1, maxHeight: 2 * rowHeight },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: titleLineHeight,
    height: titleLineHeight,
    borderRadius: 5,
  },
  number: { ...style.p1, lineHeight: titleLineHeight, fontWeight: 'bold' },
  numberOnColor: { color: Colors.white },
  headline: {
    ...style.p1,
    flex: 1,
    lineHeight: titleLineHeight,
    marginHorizontal: Metrics.smallSpace,
    paddingRight: 5,
    textAlign: 'auto',
  },
  footer: { alignItems: 'center', height: footerHeight, paddingVertical: space },
  more: { ...style.p3, color: colors.secondaryText },
  icon: { width: 16, height: 16, marginTop: 4 },
}));
