import type { ReactionConfig } from './ReactionRedux';

/** Whether taps add and remove the reaction. Otherwise they only call `onPress`. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (count = 0) => count > 0;

/** Whether a new reaction replaces the previous one. */
export const shouldPatch = (mode: string, recentReactionId = '') =>
  mode === 'multiplePick1' && recentReactionId !== '';
