import { useState } from 'react';

/**
 * Tracks which items of a list the user has not seen yet. All items of a new list are unseen, but items of the list
 * at the first render count as seen.
 */
export function useUnseenItems(list: readonly unknown[]) {
  const [state, setState] = useState({ list, unseen: new Set<number>() });
  if (state.list !== list) setState({ list, unseen: new Set(list.keys()) });
  return {
    isUnseen: (index: number) => state.unseen.has(index),
    markAsSeen: (index: number) =>
      setState(({ unseen, ...rest }) => ({
        ...rest,
        unseen: new Set([...unseen].filter((other) => other !== index)),
      })),
  };
}
