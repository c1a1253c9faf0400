/*
 * Shows one centered row in two states: a pressable button with an icon, or plain text while
 * comments are being fetched. The parent owns the fetching flag and the press handler; nothing is
 * stored here.
 */
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import type { Theme } from '@/Themes/themes';

type Props = { isFetchingComments: boolean; onPress: () => void };

/** The button below the comments that loads the next page of comments. */
export function LoadMoreCommentButton({ isFetchingComments, onPress }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const label = t(isFetchingComments ? 'loading' : 'more');
  const text = (
    <Text allowFontScaling={false} style={style.text}>
      {label}
    </Text>
  );
  // During a fetch the button is replaced by its text, so a second press can't request another
  // page. The row and the button are both 40 high, so the list doesn't jump when they swap.
  return (
    <View style={style.row}>
      {isFetchingComments ? (
        text
      ) : (
        <Button label={label} onPress={onPress} style={style.button} {...keepKeyboardOpen}>
          <ThemedTintImage
            source={Images.loadComment}
            style={style.icon}
            tintColorMapping={getIconTint}
          />
          {text}
        </Button>
      )}
    </View>
  );
}

/**
 * In the light theme the tint is undefined, so no tint color is requested for the icon. The dark
 * theme uses the primary text color.
 */
const getIconTint = ({ colors, getValue }: Theme) =>
  getValue({ light: undefined, dark: colors.primaryText });

const styles = StyleFactory.createStyle(({ style }) => ({
  row: { height: 40, alignItems: 'center', justifyContent: 'center' },
  button: {
    width: 183,
    height: 40,
    marginHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 2,
    borderColor: Colors.grey500,
  },
  icon: { width: 20, height: 20, marginRight: 4 },
  text: style.p2,
}));
