/*
 * Renders a wide like button for the first allowed reaction, with an image and one line of text
 * that is also the button's label. The component keeps no state of its own: a tap goes to `press`
 * from the `reactions` prop, and the new counts come back through the same prop and switch the
 * image, the text and the colors.
 */
import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { convertAbbrNumber } from './formatNumbers';
import { ReactionImage } from './ReactionImage';
import { isLike } from './ReactionRules';
import type { OfferedReactions } from './useReactions';

/** The like button at the end of an article. Used if there is only one reaction. */
export function SingleLikeButton({ reactions }: { reactions: OfferedReactions }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { config, allowedReactions, myCounts, totalCounts, press } = reactions;
  const reaction = allowedReactions[0];
  // The list is empty while there is no config, because `useReactions` then falls back to an empty
  // list. Keep the hooks above this return, so that they run in the same order on every render.
  if (!reaction) return null;
  const isSelected = isLike(myCounts[reaction.reactionId]);
  const total = totalCounts[reaction.reactionId] ?? 0;
  // A total of 0 shows an invitation instead of a number: the config's message, or the translated
  // default if that message is missing or empty. A total of 1999 shows as the translated word and
  // "1.9k".
  const text = total
    ? `${t('like')} ${convertAbbrNumber(total)}`
    : config?.ctaMessage || t('likeFirstDescription');
  return (
    <Button
      label={text}
      aria-selected={isSelected}
      onPress={() => press(reaction.reactionId)}
      style={[style.box, isSelected && style.selectedBox]}
      {...testProps('articleDetail-reaction-button')}
    >
      <ReactionImage
        uri={isSelected ? reaction.imgAfterReactionUrls : reaction.imgBeforeReactionUrl}
        size={24}
      />
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
        style={[style.text, isSelected && style.selectedText]}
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
    selectedBox: { borderColor: blue },
    text: {
      ...style.p1Heavy,
      flexShrink: 1,
      color: getValue({ light: 'rgba(0, 0, 0, 0.78)', dark: colors.primaryText }),
    },
    selectedText: { color: blue },
  };
});
