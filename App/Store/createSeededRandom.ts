/** For tests that play histories by chance: a number below the given one, in the same order with each run. */
export function createSeededRandom(seed: number) {
  let last = seed;
  return (below: number) => {
    last = (last * 48_271) % 2_147_483_647;
    return last % below;
  };
}
