/*
 * Draws one row with optional badges, the info line and the share button. The props that aren't
 * used here go to `InfoLine`, which takes the free width and so pushes the button to the right
 * edge. The shop badge replaces the sponsor badge if both flags are set, while the featured badge
 * doesn't depend on either.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { FeatureBadge, ShareIcon, ShopContent, SponsorContent } from '@/Components/Images/Badges';
import { useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { FooterProps } from './cardProps';
import { InfoLine } from './InfoLine';

/**
 * `style` is applied after the container's own style, so a caller can override its height or
 * padding.
 */
type Props = FooterProps & { style?: StyleProp<ViewStyle> };

/** The footer of a card: badges, category, tags, time and the share button. */
export function CardFooter({
  isFeatured,
  isShopArticle,
  isSponsored,
  onShareIconClick,
  style: customStyle,
  ...info
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <View style={[style.container, customStyle]}>
      {isFeatured && <FeatureBadge />}
      {isShopArticle && <ShopContent style={style.badge} />}
      {isSponsored && !isShopArticle && <SponsorContent style={style.badge} />}
      <InfoLine {...info} />
      <Button label={t('share')} hitSlop={10} onPress={onShareIconClick}>
        <ShareIcon />
      </Button>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 36,
    paddingHorizontal: 12,
    backgroundColor: colors.foreground,
  },
  badge: { width: 12, height: 12, marginRight: 4 },
}));
