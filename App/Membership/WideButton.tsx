import { type StyleProp, Text, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';

type Props = {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** The main button of a screen, almost as wide as the screen. */
export const WideButton = ({ text, style, ...button }: Props) => (
  <Button label={text} style={[box, button.disabled && { opacity: 0.5 }, style]} {...button}>
    <Text allowFontScaling={false} style={CommonStyles.btn12SolidBtn}>
      {text}
    </Text>
  </Button>
);

const box = {
  ...ApplicationStyles.commonButton.commonButtonContainer,
  width: Metrics.screenWidth - 30,
  backgroundColor: Colors.blue500,
};
