import { useEffect, useReducer } from 'react';

const waiting: (() => void)[] = [];
const runAll = () => {
  for (const run of waiting.splice(0)) run();
};
let draw = runAll;

/** Runs something once React has drawn what was changed just before; at once where no `AfterDrawing` is. */
export function runAfterRender(run: () => void) {
  waiting.push(run);
  draw();
}

export function AfterRenderHost() {
  const [round, drawAgain] = useReducer((rounds: number) => rounds + 1, 0);
  useEffect(() => {
    draw = drawAgain;
    return () => {
      // Another window may have opened meanwhile.
      if (draw === drawAgain) draw = runAll;
    };
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each round is for those who wait
  useEffect(runAll, [round]);
  return null;
}
