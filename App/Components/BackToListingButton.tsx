import { Image, type ImageProps, type StyleProp, Text, type ViewStyle } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { Button } from './Button';

type Props = {
  /** The label. "Back to the listing" by default. */
  customText?: string;
  imageSource?: ImageProps['source'];
  style?: StyleProp<ViewStyle>;
  /** Usually the callback that `useBackToListing` returns. */
  onPress: () => void;
};

/** A button below an article. It closes all open articles, so that the user returns to the list. */
export function BackToListingButton({ customText, imageSource, style, onPress }: Props) {
  const t = useTranslate();
  const themeStyle = useThemeStyle(styles);
  const label = customText ?? t('backToListing');
  return (
    <Button
      label={label}
      onPress={onPress}
      style={[themeStyle.box, style]}
      // Otherwise the button would move down during the tap, together with the top of the comment bar.
      {...keepKeyboardOpen}
    >
      <Image source={imageSource ?? Images.icoBackArrow} />
      <Text allowFontScaling={false} style={themeStyle.label}>
        {label}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    width: 183,
    height: 40,
    borderRadius: 2,
    backgroundColor: colors.highlight,
  },
  label: {
    ...getTypefaceStyle('PingFangSC-Regular'),
    marginLeft: Metrics.xxsmallSpace,
    fontSize: 17,
    lineHeight: 30,
    color: 'white',
  },
}));
