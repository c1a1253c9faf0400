import { useState } from 'react';

/** Tracks which items of a list still need an impression event. Items of the initial list need none. */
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
