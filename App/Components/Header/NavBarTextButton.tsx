import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { os } from '@/Platform/os';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { Spinner } from '../Loading/Spinner';
import { HeaderButton } from './HeaderButton';

type Props = {
  text: string;
  handlePressed?: () => void;
  disabled?: boolean;
  /** Shows a spinner instead of the button. */
  isLoading?: boolean;
  /** Greys out the text, but the button can still be pressed. Set `disabled` to prevent presses. */
  nickNameIsEmpty?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** A text button for the right side of a header. */
export function NavBarTextButton(props: Props) {
  const { text, handlePressed, disabled, isLoading, nickNameIsEmpty, style, textStyle } = props;
  const themeStyle = useThemeStyle(styles);
  if (isLoading) {
    return (
      <View style={[themeStyle.spinningContainer, style]}>
        <Spinner />
      </View>
    );
  }
  return (
    <HeaderButton label={text} disabled={disabled} onPress={handlePressed}>
      <View style={[themeStyle.textContainer, style]}>
        <Text
          allowFontScaling={false}
          style={[nickNameIsEmpty ? themeStyle.lightGrey : themeStyle.text, textStyle]}
        >
          {text}
        </Text>
      </View>
    </HeaderButton>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => {
  // `paddingVertical` aligns the text with the header's title.
  const lightGrey = { ...style.p2Dim, paddingVertical: os === 'android' ? 5 : 2 };
  return {
    spinningContainer: { marginRight: 10 },
    textContainer: { justifyContent: 'center', paddingHorizontal: 15 },
    lightGrey,
    text: { ...lightGrey, color: colors.highlight },
  };
});
