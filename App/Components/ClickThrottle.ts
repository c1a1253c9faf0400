/**
 * Of presses that come too soon after the last one that counted, none counts:
 *
 *   const [whenDue] = useState(() => ClickThrottle((press: () => void) => press(), 1000));
 */
export function ClickThrottle<Args extends unknown[]>(
  originalFunc: (...args: Args) => void,
  restoreTime = 800,
): (...args: Args) => void {
  let lastTriggerTime = Number.NEGATIVE_INFINITY;
  return (...args) => {
    if (Date.now() - lastTriggerTime <= restoreTime) return;
    originalFunc(...args);
    lastTriggerTime = Date.now();
  };
}
