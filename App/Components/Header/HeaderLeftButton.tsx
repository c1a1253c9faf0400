import { type ImageProps, View } from 'react-native';
import { useNavigation } from '@/Navigation/useNavigation';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { testProps } from '../testProps';
import { HeaderButton } from './HeaderButton';
import { HeaderButtonStyles } from './HeaderButtonStyles';

type Props = {
  label: string;
  iconSource: ImageProps['source'];
  /** Goes back one screen when nothing else is given. */
  onPress?: () => void;
  tintColor?: string;
};

export function HeaderLeftButton({ label, iconSource, onPress, tintColor }: Props) {
  const { back } = useNavigation();
  const { wrapper, icon } = HeaderButtonStyles.leftIcon;
  return (
    <HeaderButton
      label={label}
      onPress={onPress ?? (() => back())}
      {...testProps('header-left-btn')}
    >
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
