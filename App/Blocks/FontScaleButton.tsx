import { Keyboard } from 'react-native';
import { HeaderButton } from '@/Components/Header/HeaderButton';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { Images } from '@/Themes/Images';
import { ThemedTintImage } from '@/Themes/ThemedImage';

type Props = {
  /** Called when the user presses the button. If undefined, the text size settings open. */
  onPress?: () => void;
};

/** A header button that opens the text size settings. */
export function FontScaleButton({ onPress }: Props) {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const open = () => {
    // The settings open at the bottom of the screen, so hide the keyboard.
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
