/*
 * Shows an article's reactions as a floating button in one of several forms. `useReactions`
 * supplies the config, the user's own reaction and `press`; the config decides between nothing, a
 * thumbs-up button and an expandable button. Only the expanded state is kept here, and it decides
 * whether the column of reactions replaces the button.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { FLOATING_BUTTON_SIZE, floatingButtonStyle } from './floatingButtonStyle';
import { MultiReactionBar } from './MultiReactionBar';
import { ReactionImage } from './ReactionImage';
import { ThumbsUpButton } from './ThumbsUpButton';
import { type ReactionProps, useReactions } from './useReactions';

type Props = ReactionProps & {
  onExpandReactionBar?: () => void;
  onCollapseReactionBar?: () => void;
};

/**
 * The floating reaction button of an article. If there are several reactions, it expands to show all of them.
 */
export function FloatingReactionButton({
  onExpandReactionBar,
  onCollapseReactionBar,
  ...reactionProps
}: Props) {
  const t = useTranslate();
  const reactions = useReactions(reactionProps);
  const [isExpanded, setExpanded] = useState(false);
  const { config, ownReaction, press } = reactions;
  // Must stay below the hooks, because React needs the same hooks in each render, with or without
  // a config.
  if (!config) return null;

  const { testPropsScreenName: screen } = reactionProps;
  // The screen name "article" and the part "thumbsUp" give "article-thumbsUp-button".
  const getTestId = (part: string) => (screen ? `${screen}-${part}-button` : '');
  if (config.mode === 'single') {
    return <ThumbsUpButton reactions={reactions} testId={screen && getTestId('thumbsUp')} />;
  }
  if (isExpanded) {
    return (
      <MultiReactionBar
        reactions={reactions}
        onPress={(reactionId) => {
          // Passes on the choice and returns to the small button, which shows the image of the
          // user's own reaction once there is one.
          press(reactionId);
          setExpanded(false);
        }}
        onClose={() => {
          setExpanded(false);
          onCollapseReactionBar?.();
        }}
        getTestId={getTestId}
      />
    );
  }
  return (
    <Button
      label={t('like')}
      aria-expanded={false}
      onPress={() => {
        // Switches to the column first, then tells the parent, if it has passed a callback.
        setExpanded(true);
        onExpandReactionBar?.();
      }}
      style={styles.button}
      {...testProps(getTestId('multiReactionExpand'))}
    >
      {ownReaction ? (
        <ReactionImage uri={ownReaction.imgAfterReactionUrls} size={44} />
      ) : (
        <ReactionImage uri={config.imgDefaultReactionUrl ?? ''} size={32} />
      )}
    </Button>
  );
}

const styles = StyleSheet.create({
  button: {
    ...floatingButtonStyle,
    height: FLOATING_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
