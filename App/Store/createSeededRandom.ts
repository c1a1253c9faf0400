/** For randomized tests: returns a function that gives a pseudo-random integer below its argument. */
export function createSeededRandom(seed: number) {
  let last = seed;
  return (below: number) => {
    last = (last * 48_271) % 2_147_483_647;
    return last % below;
  };
}
