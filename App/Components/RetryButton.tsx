import { Image, type StyleProp, Text, type ViewStyle } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { Button } from './Button';

export type RetryButtonProps = {
  reason?: 'errorHappenRetry' | 'networkIssue';
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

/** In a column that leaves it no more. */
export const retryButtonHeight = 160;

/** In the place of what could not be loaded; a tap asks for it again. */
export function RetryButton({
  reason = 'errorHappenRetry',
  onPress,
  style: own,
}: RetryButtonProps) {
  const text = useTranslate()(reason);
  const { theme, style } = useTheme(styles);
  return (
    <Button label={text} onPress={onPress} style={[style.page, own]}>
      <Image
        source={Images.icoReloadStroke}
        tintColor={theme.colors.secondaryText}
        style={style.icon}
      />
      <Text allowFontScaling={false} style={style.text}>
        {text}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: {
    flexGrow: 1,
    minHeight: retryButtonHeight,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: 20, height: 20 },
  // The grey of blank pages is too faint for what is there to be tapped.
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
