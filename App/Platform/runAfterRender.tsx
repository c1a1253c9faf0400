import { useEffect, useReducer } from 'react';

const callbacks: (() => void)[] = [];
const runPendingCallbacks = () => {
  for (const callback of callbacks.splice(0)) callback();
};
let requestRender = runPendingCallbacks;

/**
 * Runs the callback after React has rendered the latest state changes, or at once if
 * no `AfterRenderRunner` is mounted.
 */
export function runAfterRender(callback: () => void) {
  callbacks.push(callback);
  requestRender();
}

export function AfterRenderRunner() {
  const [renderCount, rerender] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    requestRender = rerender;
    return () => {
      // Don't reset `requestRender` if a newer `AfterRenderRunner` has already replaced it.
      if (requestRender === rerender) requestRender = runPendingCallbacks;
    };
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs the callbacks after each requested render
  useEffect(runPendingCallbacks, [renderCount]);
  return null;
}
