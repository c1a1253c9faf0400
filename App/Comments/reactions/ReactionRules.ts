import type { ReactionConfig } from './ReactionRedux';

/**
 * Whether the first tap adds the user's reaction and the second tap removes it. If false, a tap does neither:
 * it only calls the `onPress` prop of the reaction component.
 */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (ownReactionCount = 0) => ownReactionCount > 0;

/** Whether a new reaction replaces the user's previous reaction. */
export const shouldPatch = (mode: string, previousReactionId = '') =>
  mode === 'multiplePick1' && previousReactionId !== '';
