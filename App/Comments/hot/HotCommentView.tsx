/*
 * Draws the author's row above the comment's text and hands the whole comment back when the reply
 * button is pressed. It knows nothing of the article, so the parent has to add that where a reply
 * needs it. The component is memoized: it skips a render only if the parent passes the same
 * comment, callback and text style objects again.
 */
import { memo } from 'react';
import { Image, type StyleProp, Text, type TextStyle, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { useIsTraditionalChinese } from '@/I18n/useIsTraditionalChinese';
import { systemFont } from '@/Platform/Display/font';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { HotComment } from './HotComment';

type Props = {
  comment: HotComment;
  onPressReply: (comment: HotComment) => void;
  /**
   * Maximum number of lines. If set, the text ignores the system's font size, so that it fits a fixed height.
   */
  numberOfLines?: number;
  /**
   * Applied after `style.text`, so it overrides the font and the top margin set there.
   */
  textStyle: StyleProp<TextStyle>;
};

/** A hot comment with its author and a reply button. */
export const HotCommentView = memo(({ comment, onPressReply, numberOfLines, textStyle }: Props) => {
  // Also supplies the name of an author whose `username` is empty or missing.
  const t = useTranslate();
  // The seal and the reply button are pictures, so the script is chosen by image and not by
  // translated text.
  const isTraditional = useIsTraditionalChinese();
  const style = useThemeStyle(styles);
  return (
    <View>
      <View style={style.header}>
        {/* Rendered first, so that a long name covers the seal and stays readable. */}
        {comment.comment_is_seal_available && (
          <Image source={isTraditional ? Images.godTagTra : Images.godTag} style={style.seal} />
        )}
        <RemoteImage
          source={{ uri: comment.comment_user_avatar }}
          defaultSource={Images.dummyAvatar}
          style={style.avatar}
        />
        <Text numberOfLines={1} style={style.username}>
          {comment.username || t('zabrouser')}
        </Text>
        <Button
          label={t('reply')}
          hitSlop={14}
          onPress={() => onPressReply(comment)}
          {...keepKeyboardOpen}
        >
          <Image source={isTraditional ? Images.replyTra : Images.reply} style={style.reply} />
        </Button>
      </View>
      <Text
        numberOfLines={numberOfLines}
        allowFontScaling={numberOfLines === undefined}
        style={[style.text, textStyle]}
      >
        {comment.comment_content}
      </Text>
    </View>
  );
});

/**
 * The name takes all the free width, which pushes the reply button to the right edge. The seal is
 * positioned absolutely and shifts neither of them. Its `left` assumes a row 110 narrower than the
 * screen, like the ticker's window: on a screen 390 wide, it starts at 280 / 2 - 10 = 130 and ends
 * at 202. It reaches down to 55, below the 40 high row and slightly into the text, which is drawn
 * over it.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  header: { flexDirection: 'row', alignItems: 'center' },
  avatar: { width: 40, height: 40, borderRadius: 20 },
  username: { flex: 1, marginHorizontal: 8, fontSize: 16, color: colors.primaryText },
  reply: { width: 55, height: 17 },
  seal: {
    position: 'absolute',
    top: 10,
    left: (Metrics.screenWidth - 110) / 2 - 10,
    width: 72,
    height: 45,
  },
  text: { ...systemFont, marginTop: 13 },
}));
