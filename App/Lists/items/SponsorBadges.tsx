/*
 * Provides components that mark an article with an icon, alone or with a label beside it. The
 * labelled ones share BadgeWithText and differ in icon and text. Since they call hooks, they must
 * be rendered as elements and not called like plain functions.
 */
import { Image, Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

function BadgeWithText({ icon, text }: { icon: BundledImage; text: string }) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.row}>
      <Image source={icon} style={style.icon} />
      <Text allowFontScaling={false} style={style.text}>
        {text}
      </Text>
    </View>
  );
}

/** Badges for sponsored articles and articles of the shopping guide. */
export const SponsorBadges = {
  SponsorImage: () => <Image source={Images.icoSponsor} style={sponsorSize} />,
  SponsorImageWithText: () => (
    <BadgeWithText icon={Images.icoSponsor} text={useTranslate()('sponsorContent')} />
  ),
  // An empty text counts as missing, because of the || operator, so the badge then shows the
  // translated default label.
  ShopArticleImageWithText: ({ text }: { text?: string }) => {
    const t = useTranslate();
    return <BadgeWithText icon={Images.icoCart} text={text || t('shopArticle')} />;
  },
};

/**
 * The icon without a label is a square with the height of a title line, so it scales with the
 * titles, whereas the icon beside a label stays at 16.
 */
const { titleLineHeight } = Metrics.listItem;
const sponsorSize = { width: titleLineHeight, height: titleLineHeight };

const styles = StyleFactory.createStyle(({ style }) => ({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  icon: { width: 16, height: 16 },
  text: { ...style.p3, marginLeft: 4 },
}));
