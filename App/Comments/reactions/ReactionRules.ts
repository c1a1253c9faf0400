import type { ReactionConfig } from './ReactionRedux';

/** Whether a second tap removes the reaction. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (count = 0) => count > 0;

/** Whether a new reaction replaces the previous one. */
export const shouldPatch = (mode: string, recentReactionId = '') =>
  mode === 'multiplePick1' && recentReactionId !== '';
