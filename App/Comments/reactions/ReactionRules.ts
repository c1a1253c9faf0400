import type { ReactionConfig } from './ReactionRedux';

/** Whether the user can remove a reaction with a second tap. If false, taps only call `onPress`. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (count = 0) => count > 0;

/** Whether a new reaction replaces the user's previous reaction. */
export const shouldPatch = (mode: string, recentReactionId = '') =>
  mode === 'multiplePick1' && recentReactionId !== '';
