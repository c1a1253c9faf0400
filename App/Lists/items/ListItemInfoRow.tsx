/*
 * Draws one row from four optional values, with styles taken from the current theme. The two flags
 * add an image at either end, and the text between them takes the remaining width and is cut after
 * one line.
 */
import { Image, Text, View } from 'react-native';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SponsorBadges } from './SponsorBadges';

type Props = {
  /**
   * An empty string hides the whole text, including the time. With undefined, the text still
   * appears and holds just the two no-break spaces and the time.
   */
  mainCategory?: string;
  publishTime?: string;
  isFeatured?: boolean;
  isSponsored?: boolean;
};

/** The line below a video: badge, category, time and sponsor. */
export function ListItemInfoRow({ mainCategory, publishTime, isFeatured, isSponsored }: Props) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.row}>
      {isFeatured && <Image source={Images.indiFeature} style={style.feature} />}
      {mainCategory !== '' && (
        <Text allowFontScaling={false} numberOfLines={1} style={style.info}>
          {mainCategory}
          {'\u00a0\u00a0'}
          {publishTime}
        </Text>
      )}
      {isSponsored && <SponsorBadges.SponsorImage />}
    </View>
  );
}

/**
 * Scales the text with the list titles. Truncating keeps whole numbers: a ratio of 1.1 turns 13
 * into 14 and 20 into 22.
 */
const { titleRatio } = Metrics.listItem;

const styles = StyleFactory.createStyle(({ style }) => ({
  row: { flexDirection: 'row', alignItems: 'center' },
  feature: { width: 28, height: 16, marginRight: 4 },
  info: {
    ...style.p2Dim,
    flex: 1,
    fontSize: Math.trunc(13 * titleRatio),
    lineHeight: Math.trunc(20 * titleRatio),
  },
}));
