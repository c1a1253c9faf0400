import { useState } from 'react';

/** Tracks which items of a list still need an impression event. Items of the initial list need none. */
export function useUnreportedImpressions(list: readonly unknown[]) {
  const [state, setState] = useState({ list, pending: new Set<number>() });
  if (state.list !== list) setState({ list, pending: new Set(list.keys()) });
  return {
    isPending: (index: number) => state.pending.has(index),
    markAsReported: (index: number) =>
      setState(({ pending, ...rest }) => ({
        ...rest,
        pending: new Set([...pending].filter((other) => other !== index)),
      })),
  };
}
