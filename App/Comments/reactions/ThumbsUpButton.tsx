import { useRef } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { floating, SIZE } from './floatingStyle';
import { ReactionPicture } from './ReactionPicture';
import { isLike } from './ReactionRules';
import type { OfferedReactions } from './useReactions';

type Props = { reactions: OfferedReactions; testId?: string };

/** The floating button where there is only one reaction. It shrinks and grows back when it is given. */
export function ThumbsUpButton({ reactions, testId }: Props) {
  const t = useTranslate();
  const scale = useRef(new Animated.Value(1)).current;
  const { allowedReactions, myCounts, press, isCounting } = reactions;
  const reaction = allowedReactions[0];
  if (!reaction) return null;
  const isGiven = isLike(myCounts[reaction.reactionId]);
  return (
    <Button
      label={t('like')}
      aria-selected={isGiven}
      onPress={() => {
        if (isCounting && !isGiven) {
          scale.setValue(52 / SIZE);
          Animated.timing(scale, { toValue: 1, duration: 50, ...nativeDriver }).start();
        }
        press(reaction.reactionId);
      }}
      style={styles.button}
      {...(testId && testProps(testId))}
    >
      <Animated.View style={[styles.circle, { transform: [{ scale }] }]} />
      <ReactionPicture
        uri={isGiven ? reaction.imgAfterReactionUrls : reaction.imgBeforeReactionUrl}
        size={32}
      />
    </Button>
  );
}

const styles = StyleSheet.create({
  button: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  circle: { ...floating, ...StyleSheet.absoluteFill },
});
