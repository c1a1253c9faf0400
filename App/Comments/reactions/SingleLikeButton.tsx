import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { convertAbbrNumber } from './bigNumbers';
import { ReactionPicture } from './ReactionPicture';
import { isLike } from './ReactionRules';
import type { OfferedReactions } from './useReactions';

/** The end of an article with only one reaction. */
export function SingleLikeButton({ reactions }: { reactions: OfferedReactions }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { config, allowedReactions, myCounts, totalCounts, press } = reactions;
  const reaction = allowedReactions[0];
  if (!reaction) return null;
  const isGiven = isLike(myCounts[reaction.reactionId]);
  const total = totalCounts[reaction.reactionId] ?? 0;
  const text = total
    ? `${t('like')} ${convertAbbrNumber(total)}`
    : config?.ctaMessage || t('likeFirstDescription');
  return (
    <Button
      label={text}
      aria-selected={isGiven}
      onPress={() => press(reaction.reactionId)}
      style={[style.box, isGiven && style.givenBox]}
      {...testProps('articleDetail-reaction-button')}
    >
      <ReactionPicture
        uri={isGiven ? reaction.imgAfterReactionUrls : reaction.imgBeforeReactionUrl}
        size={24}
      />
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
        style={[style.text, isGiven && style.givenText]}
      >
        {text}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors, style, getValue }) => {
  const blue = getValue({ light: Colors.bgBlue, dark: colors.link });
  return {
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 16,
      marginTop: 5,
      marginBottom: 30,
      marginHorizontal: 43,
      paddingVertical: 16,
      paddingHorizontal: 40,
      borderRadius: 4,
      borderWidth: 1,
      borderColor: getValue({ light: 'rgba(0, 0, 0, 0.4)', dark: colors.secondaryText }),
    },
    givenBox: { borderColor: blue },
    text: {
      ...style.p1Heavy,
      flexShrink: 1,
      color: getValue({ light: 'rgba(0, 0, 0, 0.78)', dark: colors.primaryText }),
    },
    givenText: { color: blue },
  };
});
