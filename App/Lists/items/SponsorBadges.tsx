import { Image, Text, View } from 'react-native';
import { useTexts } from '@/I18n/translator';
import type { Picture } from '@/Platform/pictures';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

function MarkWithText({ icon, text }: { icon: Picture; text: string }) {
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

/** Tells who pays for an article, or that it helps to buy. */
export const SponsorBadges = {
  SponsorImage: () => <Image source={Images.icoSponsor} style={sponsorSize} />,
  SponsorImageWithText: () => (
    <MarkWithText icon={Images.icoSponsor} text={useTexts()('sponsorContent')} />
  ),
  ShopArticleImageWithText: ({ text }: { text?: string }) => {
    const t = useTexts();
    return <MarkWithText icon={Images.icoCart} text={text || t('shopArticle')} />;
  },
};

const { titleLineHeight } = Metrics.listItem;
const sponsorSize = { width: titleLineHeight, height: titleLineHeight };

const styles = StyleFactory.createStyle(({ style }) => ({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  icon: { width: 16, height: 16 },
  text: { ...style.p3, marginLeft: 4 },
}));
