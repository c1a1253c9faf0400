import type { ReactionConfig } from './ReactionRedux';

/** Whether a tap adds the reaction and a second tap removes it. Otherwise taps only call `onPress`. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (count = 0) => count > 0;

/** Whether a new reaction replaces the user's previous one, instead of being added. */
export const shouldPatch = (mode: string, recentReactionId = '') =>
  mode === 'multiplePick1' && recentReactionId !== '';
