import { Keyboard } from 'react-native';
import { HeaderButton } from '@/Components/Header/HeaderButton';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { Images } from '@/Themes/Images';
import { ThemedTintImage } from '@/Themes/ThemedImage';

type Props = {
  /** In place of opening the choice of the text size. */
  onPress?: () => void;
};

/** Stands in the header of what is read, and opens the choice of its text size. */
export function FontScaleButton({ onPress }: Props) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const open = () => {
    // The choice stands where the keyboard is.
    Keyboard.dismiss();
    if (onPress) onPress();
    else navigate('ChangeFontScale');
  };
  return (
    <HeaderButton
      label={t('fontSize')}
      onPress={open}
      style={{ alignItems: 'flex-end', paddingRight: 10.5 }}
    >
      <ThemedTintImage
        source={Images.vxFontScale}
        tintColorMapping={({ colors }) => colors.secondaryText}
      />
    </HeaderButton>
  );
}
