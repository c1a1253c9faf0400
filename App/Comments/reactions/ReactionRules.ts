import type { ReactionConfig } from './ReactionRedux';

/** The reader adds and takes back by himself only what he can give once. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (count = 0) => count > 0;

/** A new reaction takes the place of the earlier one. */
export const shouldPatch = (mode: string, recentReactionId = '') =>
  mode === 'multiplePick1' && recentReactionId !== '';
