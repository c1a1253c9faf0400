/*
 * Lists the offered reactions from top to bottom, followed by a divider and a close button. It
 * keeps no state: the counts in `reactions` decide what is selected, and taps go to the parent
 * through `onPress` and `onClose`. The parent therefore has to remove the bar itself when it
 * should close.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { floatingButtonStyle } from './floatingButtonStyle';
import { ReactionImage } from './ReactionImage';
import { isLike } from './ReactionRules';
import type { OfferedReactions } from './useReactions';

/**
 * `getTestId` comes from the parent, so the ids here have the same screen prefix as its other
 * buttons.
 */
type Props = {
  reactions: OfferedReactions;
  onPress: (reactionId: string) => void;
  onClose: () => void;
  getTestId: (part: string) => string;
};

/** All reactions in a column. */
export function MultiReactionBar({ reactions, onPress, onClose, getTestId }: Props) {
  const t = useTranslate();
  const { allowedReactions, myCounts } = reactions;
  return (
    <View style={styles.bar}>
      {allowedReactions.map(({ reactionId, imgBeforeReactionUrl, imgAfterReactionUrls }) => {
        // The user's own count decides the selection, not the total. A selected reaction gets its
        // other image and grows from 32 to 44.
        const isSelected = isLike(myCounts[reactionId]);
        return (
          <Button
            key={reactionId}
            label={reactionId}
            aria-selected={isSelected}
            onPress={() => onPress(reactionId)}
            style={styles.item}
            {...testProps(getTestId(`reaction-${reactionId}`))}
          >
            <ReactionImage
              uri={isSelected ? imgAfterReactionUrls : imgBeforeReactionUrl}
              size={isSelected ? 44 : 32}
            />
          </Button>
        );
      })}
      <View style={styles.divider} />
      <Button
        label={t('screenReader.close')}
        onPress={onClose}
        style={styles.item}
        hitSlop={10}
        {...testProps(getTestId('multiReactionClose'))}
      >
        <Image source={Images.articleReaction.closeBar} style={styles.close} />
      </Button>
    </View>
  );
}

/**
 * The shared floating style comes first, so the values after it win if both set the same property.
 */
const styles = StyleSheet.create({
  bar: { ...floatingButtonStyle, alignItems: 'center', paddingVertical: 14 },
  item: { paddingVertical: 4 },
  divider: { width: 26, height: 1, marginVertical: 8, backgroundColor: 'rgba(0, 0, 0, 0.05)' },
  close: { width: 16, height: 16 },
});
