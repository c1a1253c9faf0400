import type { AdSlot } from '@/Backend/DefaultAdConfig';

/** The slots of a list, ready to be asked for each entry. */
export type PreparedAds = {
  fixed: ReadonlyMap<string, AdSlot>;
  /** Where two meet, the first has the place: the one that begins earlier. */
  repeated: readonly Repetition[];
};

type Repetition = { start: number; interval: number; slot: AdSlot };

/**
 * "1,3" is 1 and 3; "12...9" is 12, 21, 30 and so on. Where two slots want one place, the first has it.
 */
export function prepareAdConfig(slots: readonly AdSlot[] = []): PreparedAds {
  const fixed = new Map<string, AdSlot>();
  const repeated = new Map<number, Repetition>();
  for (const slot of slots) {
    if (!slot.positions) continue;
    const [places = '', every = ''] = slot.positions.split('...');
    const positions = places.split(',');
    for (const position of positions) if (!fixed.has(position)) fixed.set(position, slot);
    const start = Number.parseInt(positions.at(-1) ?? '', 10);
    const interval = Number.parseInt(every, 10);
    if (interval && !repeated.has(start))
      repeated.set(start, { start: start || 0, interval, slot });
  }
  const inOrder = [...repeated].sort(([a], [b]) => rank(a) - rank(b));
  return { fixed, repeated: inOrder.map(([, repetition]) => repetition) };
}

/** "...10" names no place to begin: it counts from the top, and gives way to all that name one. */
const rank = (start: number) => (start >= 0 ? start : Number.MAX_VALUE);

/** The slot whose ad stands before the entry at this index. */
export function getAdConfigForItem(ads: PreparedAds | undefined, index: number) {
  const repetition = ads?.repeated.find(
    ({ start, interval }) => start <= index && (index - start) % interval === 0,
  );
  return ads?.fixed.get(String(index)) ?? repetition?.slot;
}
