import { useEffect, useReducer } from 'react';

const waiting: (() => void)[] = [];
let draw = () => {};

/** Runs something once React has drawn what was changed just before. It needs `AfterDrawing` somewhere in the app. */
export function afterDrawing(run: () => void) {
  waiting.push(run);
  draw();
}

export function AfterDrawing() {
  const [round, drawAgain] = useReducer((rounds: number) => rounds + 1, 0);
  useEffect(() => {
    draw = drawAgain;
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each round is for those who wait
  useEffect(() => {
    for (const run of waiting.splice(0)) run();
  }, [round]);
  return null;
}
