/*
 * Shows the reactions to an article in a row and lets the user choose one. `useReactions` supplies
 * the config, the user's own counts, the totals and `press`. Without a config nothing appears, and
 * in `single` mode another button takes over. Otherwise, the totals decide whether numbers or an
 * invitation to react are shown.
 */
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ReactionImage } from './ReactionImage';
import { isLike } from './ReactionRules';
import { SingleLikeButton } from './SingleLikeButton';
import { type ReactionProps, useReactions } from './useReactions';

/** All reactions with their total counts, shown at the end of an article. */
export function ReactionCountBar(props: ReactionProps) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const reactions = useReactions(props);
  const { config, allowedReactions, myCounts, totalCounts, press } = reactions;
  // Both early returns must stay below the hooks, so that each render calls the same hooks.
  if (!config) return null;
  if (config.mode === 'single') return <SingleLikeButton reactions={reactions} />;

  // One positive total is enough to show all numbers. Totals of 3 and 0 appear as "3" and "0", but
  // if all are 0, the numbers are left out and the invitation appears below.
  const hasCounts = Object.values(totalCounts).some((total) => total > 0);
  const getTestId = (part: string) =>
    props.testPropsScreenName ? `${props.testPropsScreenName}-reactionCountBar-${part}` : '';
  return (
    <View style={style.container}>
      <View style={style.row}>
        {allowedReactions.map(({ reactionId, imgBeforeReactionUrl, imgAfterReactionUrls }) => {
          // Depends on the user's own count, so a reaction that only others have chosen isn't
          // highlighted.
          const isSelected = isLike(myCounts[reactionId]);
          // For the screen "article" and the reaction "love", this is
          // "article-reactionCountBar-love-button". The number below adds "-text".
          const testId = getTestId(`${reactionId}-button`);
          return (
            <Button
              key={reactionId}
              label={`${reactionId} ${totalCounts[reactionId]}`}
              aria-selected={isSelected}
              onPress={() => press(reactionId)}
              style={style.item}
              {...testProps(testId)}
            >
              <ReactionImage
                uri={isSelected ? imgAfterReactionUrls : imgBeforeReactionUrl}
                size={isSelected ? 48 : 28}
              />
              <Text style={style.text} {...testProps(testId && `${testId}-text`)}>
                {hasCounts && totalCounts[reactionId]}
              </Text>
            </Button>
          );
        })}
      </View>
      {!hasCounts && (
        <Text style={[style.text, style.call]} {...testProps(getTestId('cta-text'))}>
          {config.ctaMessage || t('likeFirstDescription')}
        </Text>
      )}
    </View>
  );
}

/**
 * The items align at the bottom, so the numbers stay on one line although a selected image is 48
 * high and the others are 28.
 */
const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  container: { paddingVertical: 16 },
  row: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    alignItems: 'flex-end',
    paddingHorizontal: 36,
  },
  item: { alignItems: 'center' },
  text: {
    ...style.p1Heavy,
    color: getValue({ light: 'rgba(0, 0, 0, 0.78)', dark: colors.primaryText }),
  },
  call: { textAlign: 'center' },
}));
