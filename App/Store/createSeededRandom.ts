/** Creates a random number generator for reproducible tests: `random(n)` returns an integer from 0 to n - 1. */
export function createSeededRandom(seed: number) {
  let last = seed;
  return (below: number) => {
    last = (last * 48_271) % 2_147_483_647;
    return last % below;
  };
}
