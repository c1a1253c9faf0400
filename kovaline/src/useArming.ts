import { useState } from 'react';

/**
 * Which places of a list are still watched for the reader's eyes: all of each new list, until they have been
 * seen. A list that is there from the start is not watched.
 */
export function useArming(list: readonly unknown[]) {
  const [watched, setWatched] = useState({ list, armed: new Set<number>() });
  if (watched.list !== list) setWatched({ list, armed: new Set(list.keys()) });
  return {
    isArmed: (at: number) => watched.armed.has(at),
    disarm: (at: number) =>
      setWatched(({ armed, ...same }) => ({
        ...same,
        armed: new Set([...armed].filter((one) => one !== at)),
      })),
  };
}
