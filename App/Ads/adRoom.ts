import { useState } from 'react';

/** The room that each place took last, ad and all around it. */
const heights = new Map<string, number>();

/**
 * Keeps the room of an ad until it is there. Rows are built anew when they come back into sight; without
 * their room all that stands below would jump twice.
 */
export function useAdRoom(place: string) {
  const [minHeight, setMinHeight] = useState(heights.get(place));
  return {
    minHeight,
    fill: (height: number) => heights.set(place, height),
    /** No ad has come: then there is no gap. */
    close() {
      heights.delete(place);
      setMinHeight(undefined);
    },
  };
}
