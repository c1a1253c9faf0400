/*
 * Draws a like button purely from its props. It keeps no like state: a tap only calls `onPress`,
 * and the icon, colour and number change once the parent passes new props.
 */
import { Image, StyleSheet, Text } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { useTheme } from '@/Themes/ThemeContext';

type Props = { liked: boolean; likeCount: number; onPress: () => void };

export function CommentLikeButton({ liked, likeCount, onPress }: Props) {
  const t = useTranslate();
  const { theme } = useTheme();
  // The visible text is the translated word only for an unliked comment with a count of 0. A liked
  // comment shows its number even at 0. The label contains both word and number in every case.
  return (
    <Button
      label={`${t('like')} ${likeCount}`}
      aria-selected={liked}
      hitSlop={8}
      onPress={onPress}
      style={styles.button}
    >
      <Image source={liked ? Images.icoLike.on : Images.icoLike.off} style={styles.icon} />
      <Text allowFontScaling={false} style={[styles.count, liked && { color: theme.colors.liked }]}>
        {liked || likeCount !== 0 ? likeCount : t('like')}
      </Text>
    </Button>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: 18, height: 18 },
  count: {
    ...CommonStyles.meta1,
    marginLeft: 4,
    textAlign: 'center',
    color: Colors.textSecondary,
  },
});
