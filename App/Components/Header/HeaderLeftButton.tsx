/*
 * Builds an icon button for the left side of a header: `HeaderButton` supplies the touch area, and
 * the shared styles supply the icon's size and padding.
 */
import { type ImageProps, View } from 'react-native';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { testProps } from '../testProps';
import { HeaderButton } from './HeaderButton';
import { HeaderButtonStyles } from './HeaderButtonStyles';

type Props = {
  label: string;
  iconSource: ImageProps['source'];
  onPress: () => void;
  /**
   * Keeps the icon in one colour. Without it, the icon follows the theme's primary text colour.
   */
  tintColor?: string;
};

export function HeaderLeftButton({ label, iconSource, onPress, tintColor }: Props) {
  const { wrapper, icon } = HeaderButtonStyles.leftIcon;
  return (
    <HeaderButton label={label} onPress={onPress} {...testProps('header-left-btn')}>
      <View style={wrapper}>
        <ThemedTintImage
          source={iconSource}
          style={icon}
          tintColorMapping={({ colors }) => tintColor ?? colors.primaryText}
        />
      </View>
    </HeaderButton>
  );
}
