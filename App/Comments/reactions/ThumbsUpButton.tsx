/*
 * Renders a round button for the first allowed reaction, with the image on top of a separate
 * circle. A tap first starts the animation, if it adds a reaction, and then goes to `press`, which
 * decides what happens to the reaction. Only the circle is scaled, so the image keeps its size.
 */
import { useRef } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { FLOATING_BUTTON_SIZE, floatingButtonStyle } from './floatingButtonStyle';
import { ReactionImage } from './ReactionImage';
import { isLike } from './ReactionRules';
import type { OfferedReactions } from './useReactions';

type Props = { reactions: OfferedReactions; testId?: string };

/** The floating button if there is only one kind of reaction. It is animated when the user reacts. */
export function ThumbsUpButton({ reactions, testId }: Props) {
  const t = useTranslate();
  // The ref keeps one animated value across renders, so the render that follows a tap does not
  // reset the animation.
  const scale = useRef(new Animated.Value(1)).current;
  const { allowedReactions, myCounts, press, canReact } = reactions;
  const reaction = allowedReactions[0];
  if (!reaction) return null;
  const isSelected = isLike(myCounts[reaction.reactionId]);
  return (
    <Button
      label={t('like')}
      aria-selected={isSelected}
      onPress={() => {
        // No animation if the tap removes the reaction or if `press` will not add one, as for
        // guests.
        if (canReact && !isSelected) {
          // The circle jumps to 52 / 60, about 87% of its size, and grows back to full size in 50
          // ms.
          scale.setValue(52 / FLOATING_BUTTON_SIZE);
          Animated.timing(scale, { toValue: 1, duration: 50, ...nativeDriver }).start();
        }
        press(reaction.reactionId);
      }}
      style={styles.button}
      {...(testId && testProps(testId))}
    >
      <Animated.View style={[styles.circle, { transform: [{ scale }] }]} />
      <ReactionImage
        uri={isSelected ? reaction.imgAfterReactionUrls : reaction.imgBeforeReactionUrl}
        size={32}
      />
    </Button>
  );
}

const styles = StyleSheet.create({
  button: {
    width: FLOATING_BUTTON_SIZE,
    height: FLOATING_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  circle: { ...floatingButtonStyle, ...StyleSheet.absoluteFill },
});
