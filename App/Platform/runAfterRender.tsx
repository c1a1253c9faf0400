import { useEffect, useReducer } from 'react';

const callbacks: (() => void)[] = [];
const runCallbacks = () => {
  for (const callback of callbacks.splice(0)) callback();
};
let requestRender = runCallbacks;

/**
 * Runs the callback after React has rendered the latest state changes, or at once if
 * no `AfterRenderHost` is mounted.
 */
export function runAfterRender(callback: () => void) {
  callbacks.push(callback);
  requestRender();
}

export function AfterRenderHost() {
  const [renderCount, rerender] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    requestRender = rerender;
    return () => {
      // Don't reset `requestRender` if another instance has been mounted since.
      if (requestRender === rerender) requestRender = runCallbacks;
    };
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs the callbacks after each requested render
  useEffect(runCallbacks, [renderCount]);
  return null;
}
