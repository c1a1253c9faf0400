/*
 * Fills the place of missing content with an icon and a message, and the whole area is pressable.
 * The reason selects the message, and loading again is left to the caller's `onPress`.
 */
import { Image, type StyleProp, Text, type ViewStyle } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { Button } from './Button';

export type RetryButtonProps = {
  /**
   * Both values are translation keys and go to the translator unchanged, so a new reason needs a
   * translation.
   */
  reason?: 'errorHappenRetry' | 'networkIssue';
  onPress: () => void;
  /**
   * Applied last, so it can override the default layout, including the minimum height.
   */
  style?: StyleProp<ViewStyle>;
};

/** The minimum height of the button. */
export const retryButtonHeight = 160;

/** A button that replaces content that failed to load. */
export function RetryButton({
  reason = 'errorHappenRetry',
  onPress,
  style: customStyle,
}: RetryButtonProps) {
  const text = useTranslate()(reason);
  // The icon needs `theme` itself, because its color is a prop and not part of the style sheet.
  const { theme, style } = useTheme(styles);
  return (
    <Button label={text} onPress={onPress} style={[style.page, customStyle]}>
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
  // Overrides the gray of `display11BlankPageTxt`, which has too little contrast.
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
