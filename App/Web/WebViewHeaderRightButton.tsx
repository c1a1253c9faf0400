/*
 * Renders a header button with an icon that the caller chooses. The icon is tinted with the
 * theme's primary text colour, so one image works in each theme. The button opens nothing itself
 * and just calls `onPress`.
 */
import { type ImageProps, View } from 'react-native';
import { HeaderButton } from '@/Components/Header/HeaderButton';
import { HeaderButtonStyles } from '@/Components/Header/HeaderButtonStyles';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { ThemedTintImage } from '@/Themes/ThemedImage';

type Props = { iconSource: ImageProps['source']; onPress: () => void };

/** Opens the menu or action sheet with the share options. */
export function WebViewHeaderRightButton({ iconSource, onPress }: Props) {
  const t = useTranslate();
  const { wrapper, icon } = HeaderButtonStyles.rightIcon;
  // The button shows no text, so the label tells screen readers what it is.
  return (
    <HeaderButton
      label={t('screenReader.more')}
      onPress={onPress}
      {...testProps('header-right-btn')}
    >
      <View style={wrapper}>
        <ThemedTintImage
          source={iconSource}
          style={icon}
          tintColorMapping={({ colors }) => colors.primaryText}
        />
      </View>
    </HeaderButton>
  );
}
