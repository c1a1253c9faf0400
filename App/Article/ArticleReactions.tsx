/*
 * Connects an article's reactions to the store, the navigation and analytics. The bar and the
 * floating button get their common props from one hook, which tells them apart by `button_type`. A
 * press is reported first and then, for a signed-out user, leads to the sign-in screen. Expanding
 * and collapsing are reported by the floating button alone.
 */
import { StyleSheet, View } from 'react-native';
import { hasSsoSession } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { getReactionsApiArticleId, type ReactionProps } from '@/Comments';
import { FloatingReactionButton, ReactionCountBar } from '@/Comments/views';
import { useNavigation } from '@/Navigation/useNavigation';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { useSelector } from '@/Store/hooks';

/** An article or a blogger's post. */
type ReactableText = { articleId: string };
/**
 * The keys are the field names of the analytics events, so they must match the event tables.
 */
type ReactionFields = { reaction_id: string; button_type: string };
type Props = {
  article: ReactableText;
  /**
   * Lists just the calls used here, so any tracking object with a fitting `report` can be passed.
   */
  tracking: {
    report(
      name: 'pressReaction' | 'addReaction' | 'revokeReaction',
      about: ReactableText,
      own: ReactionFields,
    ): void;
    /**
     * These two events concern no single reaction, so the callers pass an empty object.
     */
    report(name: 'expandReactions' | 'collapseReactions', about: ReactableText, own: object): void;
  };
  /** Prefix of the test IDs. */
  testIdScreenName?: string;
};

/** Whether the app config and the article allow reactions. */
export const useIsReactionEnabled = ({ blockReaction = false }: { blockReaction?: boolean }) =>
  useSelector(({ app }) => app.appConfig.isPGCReactionEnable === true && !blockReaction);

/** Returns the props that the reaction bar and the floating button share. `button_type` is sent to analytics. */
function useReactionProps(
  { article, tracking, testIdScreenName = 'articleDetail' }: Props,
  button_type: 'bar' | 'floating',
) {
  const { navigate } = useNavigation();
  const isSignedIn = useSelector(({ auth }) => hasSsoSession(auth));
  // Takes the event name first and returns a handler that waits for the reaction ID.
  // `report('addReaction')` can thus be passed on as a callback.
  const report =
    (name: 'pressReaction' | 'addReaction' | 'revokeReaction') => (reaction_id: string) =>
      tracking.report(name, article, { reaction_id, button_type });
  return {
    appId: buildConfig.SOCIAL_REACTION_CONFIG_APP_ID_PGC,
    refId: getReactionsApiArticleId(article.articleId),
    disableCount: !isSignedIn,
    testPropsScreenName: testIdScreenName,
    // The press is reported before the session check, so presses by signed-out users count too.
    // After signing in, `successAction` resumes with the same reaction, so the user need not press
    // again.
    onPress: (reactionId, onLoggedIn) => {
      report('pressReaction')(reactionId);
      if (!isSignedIn) navigate('Auth', { successAction: () => onLoggedIn(reactionId) });
    },
    onAddReaction: report('addReaction'),
    onRevokeReaction: report('revokeReaction'),
  } satisfies ReactionProps;
}

/** The reactions and their counts below the text. */
export const ArticleReactionBar = (props: Props) => (
  <ReactionCountBar {...useReactionProps(props, 'bar')} />
);

/** The reaction button that floats over the text. */
export function FloatingArticleReactions(props: Props) {
  const { article, tracking } = props;
  // With `box-none` the wrapper itself takes no touches, so the text around the button can still
  // be scrolled and tapped.
  return (
    <View style={styles.floating} pointerEvents="box-none" {...keepKeyboardOpen}>
      <FloatingReactionButton
        {...useReactionProps(props, 'floating')}
        onExpandReactionBar={() => tracking.report('expandReactions', article, {})}
        onCollapseReactionBar={() => tracking.report('collapseReactions', article, {})}
      />
    </View>
  );
}

const styles = StyleSheet.create({ floating: { position: 'absolute', bottom: 24, right: 12 } });
