import type { ReactionConfig } from './ReactionRedux';

/** Whether a second tap removes the user's reaction. If false, taps only call the `onPress` prop. */
export const canRevoke = ({ isRevocable, upperLimitPerReaction }: Partial<ReactionConfig>) =>
  isRevocable === true && upperLimitPerReaction === 1;

export const isLike = (ownReactionCount = 0) => ownReactionCount > 0;

/** Whether a new reaction replaces the user's previous reaction. */
export const shouldPatch = (mode: string, previousReactionId = '') =>
  mode === 'multiplePick1' && previousReactionId !== '';
